// links: trials
#include "levels/SampleLevels.h"
#include "levels/Trial.h"

#include <benchmark/benchmark.h>

#include <thread>

// Whole levels a minute, on one core and on all at once: at least 20,000 on one. Each is a plain level with random moves, from the
// first board to the end of its fireworks.
namespace olvara {
namespace {

void levels(benchmark::State& state) {
    board::BoardPlan plan = levelOf(kNineByNine);
    plan.tasks = {collect(1, 15)};
    std::uint64_t seed = 0;
    int won = 0;
    for (auto _ : state) {
        won += tryOut(plan, {.moves = 20}, PlayerKind::careless, 1, ++seed).won;
    }
    using benchmark::Counter;
    state.counters["levelsAMinute"] = Counter(60.0 * static_cast<double>(state.iterations()), Counter::kIsRate);
    state.counters["won"] = Counter(static_cast<double>(won) / static_cast<double>(state.iterations()), Counter::kAvgThreads);
}

BENCHMARK(levels)->Unit(benchmark::kMillisecond); // by processor time, whatever else the machine does
BENCHMARK(levels)->Unit(benchmark::kMillisecond)->UseRealTime()->Threads(static_cast<int>(std::thread::hardware_concurrency()));

} // namespace
} // namespace olvara
