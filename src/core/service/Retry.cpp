#include "core/service/Retry.h"

#include "core/Runtime.h"
#include "platform/services/Services.h"

#include <algorithm>
#include <utility>

namespace olvara {

namespace {

constexpr double kShortest = 2000, kLongest = 30'000; // milliseconds

Timers& timers() { return Runtime::application().timers(); }

} // namespace

Retry::Retry(std::function<void()> ask) : ask(std::move(ask)), pause(kShortest) {
    Runtime::application().services().network().listen("change", this, &Retry::onNetworkChange);
}

void Retry::later() {
    if (waiting != 0)
        return;
    waiting = timers().after(pause, this, [this] {
        waiting = 0;
        ask();
    });
    pause = std::min(2 * pause, kLongest);
}

void Retry::stop() {
    timers().cancel(std::exchange(waiting, 0));
    pause = kShortest;
}

void Retry::onNetworkChange() {
    if (!Runtime::application().services().network().reachable())
        return;
    const bool isWanted = waiting != 0;
    stop();
    if (isWanted)
        ask();
}

} // namespace olvara
