#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// News of the player's lives.
class LifeEvent : public GenericEvent {
public:
    static constexpr const char* LIVES_CHANGE = "livesChange";
    static constexpr const char* LIVES_TICK = "livesTick"; // each second

    explicit LifeEvent(std::string type, const Value& = {}) : GenericEvent(std::move(type)) {}
};

} // namespace olvara
