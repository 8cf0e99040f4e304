#pragma once

#include "model/vos/GoalVO.h"
#include "platform/display/Container.h"
#include "platform/display/TextField.h"

namespace olvara {

// What a chest holds, and how much experience it still takes to open it.
class ChestToolTip : public Container {
public:
    ChestToolTip(const Ref<GoalVO>& goal, bool pointerOnTop, bool isOnXpBar);

    void update(); // the experience that is missing

private:
    void addPrize(int slot, const char* icon, int count);

    const Ref<GoalVO> goal;
    Ref<TextField> txtXp;
};

} // namespace olvara
