#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// News of the boosters, and their use on the board.
class HelperEvent : public GenericEvent {
public:
    static constexpr const char* HELPERS_DATA_CHANGE = "helpersDataChange"; // all of them
    static constexpr const char* HELPER_DATA_CHANGE = "helperDataChange";   // one of them
    static constexpr const char* MESSAGES_CHANGE = "messagesChange";
    static constexpr const char* ACTIVATE_HELPER = "activateHelper"; // picked from the bar
    static constexpr const char* USE_HELPER = "useHelper";           // aimed at the board
    static constexpr const char* HELPER_USED = "helperUsed";
    static constexpr const char* COOLDOWN_TICK = "coolDownTick";

    explicit HelperEvent(std::string type, const Value& data = {}) : GenericEvent(std::move(type)) { copyFrom(data); }

    std::string helper;
    int dragonColumn = 0;
    int submarineRow = 0;
    Value helperGem; // the Gem that was chosen

    const FieldTable& fields() const override;
};

} // namespace olvara
