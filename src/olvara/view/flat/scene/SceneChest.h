#pragma once

#include "model/vos/GoalVO.h"
#include "platform/display/Container.h"

#include <functional>

namespace olvara {

// A chest in the scene that the player has not yet earned, as the scene knows it.
class SceneChest : public Container {
public:
    explicit SceneChest(const Ref<GoalVO>& goal) : goal(goal) {}

    const Ref<GoalVO> goal;

    virtual void updateScale() = 0; // once it stands on the stretched backdrop
    virtual void open() = 0;        // pays its prizes and leaves

    // The hub, which has the views of chests, enters how one is made.
    inline static std::function<Ref<SceneChest>(const Ref<GoalVO>& goal)> make;
};

} // namespace olvara
