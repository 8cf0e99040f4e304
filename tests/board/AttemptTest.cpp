#include "SampleLevel.h"

#include <gtest/gtest.h>

namespace olvara::board {
namespace {

#ifdef NDEBUG
constexpr std::uint64_t kSeeds = 2000;
#else
constexpr std::uint64_t kSeeds = 60; // under the sanitizers everything takes several times as long
#endif

TEST(Attempt, EndsWhateverTheSeed) {
    BoardPlan plan = levelOf(kNineByNine);
    plan.tasks = {collect(1, 15), collect(2, 15)};
    for (std::uint64_t seed = 1; seed <= kSeeds; ++seed) {
        Attempt attempt(plan, {.moves = 20}, seed);
        attempt.begin();
        const Rest end = playRandomly(attempt, seed);
        ASSERT_TRUE(end == Rest::won || end == Rest::outOfMoves) << "seed " << seed << " ends with " << static_cast<int>(end);
    }
}

} // namespace
} // namespace olvara::board
