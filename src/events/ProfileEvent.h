#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// The seconds left of a sale or a tournament, told each second.
class ProfileEvent : public GenericEvent {
public:
    static constexpr const char* COOLDOWN_TICK = "ProfileEvent::coolDownTick"; // the tournament's
    static constexpr const char* SALE_COOLDOWN_TICK = "ProfileEvent::saleCoolTick";
    static constexpr const char* PROGRESSIVE_SALE_COOLDOWN_TICK = "ProfileEvent::progressiveSaleTick";

    explicit ProfileEvent(std::string type, const Value& data = {}) : GenericEvent(std::move(type)) { copyFrom(data); }

    int cooldown = 0; // seconds

    const FieldTable& fields() const override;
};

} // namespace olvara
