#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// The countdown to the next free spin of the daily bonus.
class DailyBonusEvent : public GenericEvent {
public:
    static constexpr const char* CURRENT_TIME_UPDATE = "currentTimeUpdate";

    explicit DailyBonusEvent(std::string type, const Value& = {}) : GenericEvent(std::move(type)) {}
};

} // namespace olvara
