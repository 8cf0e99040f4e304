#pragma once

#include "core/vos/GenericVO.h"
#include "events/SceneId.h"

namespace olvara {

// What experience in a scene leads to: one of its three chests, or the scene itself with its reward.
class GoalVO : public GenericVO {
public:
    static constexpr const char* CHEST = "chest";
    static constexpr const char* OLVARA = "olvara";
    static constexpr int LAST_CHEST = 3; // unlocks the next scene

    explicit GoalVO(const Value& row);

    std::string type;
    SceneNumber olvaraId = 0;
    int chestId = 0;
    int xp = 0;    // from which it is reached
    int coins = 0; // the row calls them diamonds
    int cash = 0;  // the row calls them coins
    std::string booster;
    std::string creature;
    int x = 0, y = 0; // of the chest in the scene

    const FieldTable& fields() const override;
};

} // namespace olvara
