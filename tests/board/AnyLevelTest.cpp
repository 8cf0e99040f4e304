#include "AnyLevel.h"
#include "levels/Trial.h"

#include <gtest/gtest.h>

namespace olvara::board {
namespace {

#ifdef NDEBUG
constexpr int kLevels = 400;
#else
constexpr int kLevels = 20; // under the sanitizers everything takes several times as long
#endif

TEST(Attempt, EndsInLevelsMadeByChance) {
    for (int seed = 1; seed <= kLevels; ++seed) {
        const AnyLevel level(seed);
        Start start{.moves = 15,
                    .mode = RigMode::regular,
                    .boosters = {Booster::movesBonus, Booster::stripes, Booster::colorBomb},
                    .movesBonus = 3};
        EXPECT_EQ(tryOut(level.plan, start, PlayerKind::restless, 3, static_cast<std::uint64_t>(seed)).hung, 0) << seed;
    }
}

} // namespace
} // namespace olvara::board
