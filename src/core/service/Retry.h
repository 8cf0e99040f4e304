#pragma once

#include "platform/base/Counted.h"
#include "platform/time/Timers.h"

#include <functional>

namespace olvara {

// Asks again for what the network has kept back: soon at first, then after longer and longer pauses, and at once when a phone's network
// is back.
class Retry : public Counted {
public:
    explicit Retry(std::function<void()> ask);

    void later(); // it has not come
    void stop();  // it has, or nobody wants it any more

private:
    void onNetworkChange();

    const std::function<void()> ask;
    double pause;
    Timers::Id waiting = 0;
};

} // namespace olvara
