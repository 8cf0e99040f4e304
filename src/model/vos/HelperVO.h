#pragma once

#include "core/vos/GenericVO.h"

namespace olvara {

// A booster: what it costs, where it can be used, and how many the player has.
class HelperVO : public GenericVO {
public:
    std::string name, type;
    int minLevel = 0; // at which it unlocks
    int cost = 0;     // the present price, which can be a special one
    std::string currency;
    bool allowAsGift = false;
    int amount = 0;
    int cooldown = 0;        // seconds until another gift of it can be accepted
    Value params;            // {coolDown, specialCost, extraMoves, extraTime}
    Value modes;             // of levels that offer it; none: all
    int temporaryCost = 0;   // the normal price while a special one holds
    int inPackage = 0;
    int realAmount = 0;      // what a lesson hides of the player's

    const FieldTable& fields() const override;
};

} // namespace olvara
