#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// The daily bonus and its slot machine. The machine tells of its spins itself, not on the bus.
class SlotsEvent : public GenericEvent {
public:
    static constexpr const char* SPIN_STARTED = "spinStarted";
    static constexpr const char* SPIN_ENDED = "spinEnded";
    static constexpr const char* DAILY_BONUS_CLOSED = "dailyBonusClosed";

    explicit SlotsEvent(std::string type, const Value& = {}) : GenericEvent(std::move(type)) {}
};

} // namespace olvara
