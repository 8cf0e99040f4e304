#pragma once

#include <benchmark/benchmark.h>

#include <ctime>

namespace olvara {

// Measures what the processor does for each frame of the whole game, without drawing it. "percentOfAFrame" is its share of the time
// that there is at 60 frames a second; drawing needs some of it too.
template <class Frame> void measureFrames(benchmark::State& state, const Frame& frame) {
    constexpr double kFrame = 1.0 / 60; // seconds
    const auto processorSeconds = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
    };
    double sum = 0;
    for (auto _ : state) {
        const double began = processorSeconds();
        frame();
        const double taken = processorSeconds() - began;
        state.SetIterationTime(taken);
        sum += taken;
    }
    state.counters["percentOfAFrame"] = 100 * sum / kFrame / static_cast<double>(state.iterations());
}

} // namespace olvara
