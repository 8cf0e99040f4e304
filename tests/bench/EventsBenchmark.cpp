// links: platform_event
#include "platform/event/EventDispatcher.h"

#include <benchmark/benchmark.h>

// An event with ten listeners: under a microsecond.
namespace olvara {
namespace {

constexpr int kListeners = 10;

class Counter : public Counted {
public:
    void count() { ++heard; }
    int heard = 0;
};

void events(benchmark::State& state) {
    const auto bus = make<EventDispatcher>();
    const auto event = make<Event>("userData");
    std::vector<Ref<Counter>> counters;
    for (int i = 0; i < kListeners; ++i) {
        counters.push_back(make<Counter>());
        bus->listen("userData", counters.back().get(), &Counter::count);
    }
    for (auto _ : state)
        bus->dispatch(event);
    state.counters["listeners"] = kListeners;
}

BENCHMARK(events)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace olvara
