#pragma once

#include "platform/time/Timers.h"
#include "platform/value/Value.h"

namespace olvara {

// What a finished level has left to be shown on the hub: its end panel, offers, a lesson, a word from a fish. One after another comes,
// each when the hub is shown without any panel.
class PendingEvents : public Counted {
public:
    ~PendingEvents() override { clear(); }

    void start(const Value& events); // in place of what is left of older ones
    void clear();

private:
    void next();

    std::vector<Value> waiting;
    Timers::Id timer = 0;
};

} // namespace olvara
