#include "SampleLevel.h"

#include <gtest/gtest.h>

#include <chrono>
#include <iostream>

namespace olvara::board {
namespace {

TEST(Attempt, EndsWhateverTheSeed) {
    BoardPlan plan = levelOf(kNineByNine);
    plan.tasks = {collect(1, 15), collect(2, 15)};
    const auto begun = std::chrono::steady_clock::now();
    int won = 0, lost = 0;
    long steps = 0;
    for (std::uint64_t seed = 1; seed <= 2000; ++seed) {
        Attempt attempt(plan, {.moves = 20}, seed);
        attempt.begin();
        const Rest end = playRandomly(attempt, seed);
        ASSERT_TRUE(end == Rest::won || end == Rest::outOfMoves) << "seed " << seed << " " << int(end);
        (end == Rest::won ? won : lost)++;
        steps += attempt.now();
    }
    const std::chrono::duration<double> took = std::chrono::steady_clock::now() - begun;
    std::cout << won << " won, " << lost << " lost, " << steps / 2000 << " steps, " << 2000 / took.count() * 60 << " a minute\n";
}

} // namespace
} // namespace olvara::board
