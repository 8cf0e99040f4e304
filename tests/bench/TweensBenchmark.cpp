// links: platform_display
#include "platform/display/Quad.h"
#include "platform/time/Tweens.h"

#include <benchmark/benchmark.h>

// A frame of 10,000 running tweens: at most 1 ms.
namespace olvara {
namespace {

constexpr int kTweens = 10000;
constexpr double kFrame = 1.0 / 60;

void tweens(benchmark::State& state) {
    Tweens clock;
    std::vector<Ref<Quad>> quads;
    for (int i = 0; i < kTweens; ++i) {
        quads.push_back(make<Quad>(8, 8));
        clock.to(*quads.back(), 10, {{prop::x, 100}, {prop::y, 1.0 * i}}, {.repeat = -1, .backAndForth = true});
    }
    for (auto _ : state)
        clock.advance(kFrame);
    state.counters["tweens"] = static_cast<double>(clock.count());
}

BENCHMARK(tweens)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace olvara
