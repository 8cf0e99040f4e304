#include "platform/base/Counted.h"

namespace olvara {

std::atomic<std::size_t> Counted::alive = 0;

Counted::~Counted() {
    alive.fetch_sub(1, std::memory_order_relaxed);
    if (!pulse)
        return;
    pulse->beating = false;
    if (pulse->watchers == 0)
        delete pulse;
}

Counted::Pulse* Counted::pulseForWatcher() const {
    if (!pulse)
        pulse = new Pulse;
    ++pulse->watchers;
    return pulse;
}

void Counted::unwatch(Pulse* pulse) {
    if (--pulse->watchers == 0 && !pulse->beating)
        delete pulse;
}

} // namespace olvara
