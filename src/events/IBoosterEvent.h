#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// The kinds of matches that make special pieces, and the obstacles that a boss throws onto the board.
class IBoosterEvent : public GenericEvent {
public:
    static constexpr const char* GENERATE_PETAL = "IBoosterEvent::generatePetal";
    static constexpr const char* MATCH_3 = "IBoosterEvent::match3";
    static constexpr const char* MATCH_4 = "IBoosterEvent::match4";
    static constexpr const char* MATCH_5 = "IBoosterEvent::match5";
    static constexpr const char* MATCH_T = "IBoosterEvent::matchT";
    static constexpr const char* MATCH_L = "IBoosterEvent::matchL";
    static constexpr const char* MATCH_SQ = "IBoosterEvent::matchSQ";
    static constexpr const char* PLACE_RANDOM_BOOSTER = "IBoosterEvent::placeRandomBooster";
    static constexpr const char* CHARGE_RANDOM = "IBoosterEvent::chargeRandom";
    static constexpr const char* PLACE_RANDOM_OBSTACLE = "IBoosterEvent::placeRandomObstacle";

    explicit IBoosterEvent(std::string type, const Value& data = {}) : GenericEvent(std::move(type)) { copyFrom(data); }

    int column = 0;
    int row = 0;
    Point pos;
    Value posTo; // a point, if there is one
    int color = 0;
    Value gem, targetGem, matchedGem; // each a Gem
    Value gems;                       // a list of them
    std::string gemType;
    std::string action; // the obstacle that is thrown
    bool userTriggered = false;
    bool charged = false;
    bool fly = false;
    int amount = 0;
    int gemsNum = 0;

    const FieldTable& fields() const override;
};

} // namespace olvara
