#pragma once

#include "core/ui/Alert.h"
#include "core/ui/ClipProxy.h"
#include "platform/time/Timers.h"
#include "view/tasks/TaskBubble.h"

#include <vector>

namespace olvara {

// Shows what a level wants before it begins: a large bubble for each goal, whose picture then flies to the sea friend who collects for
// it. It goes by itself, or with a touch anywhere.
class LevelGoalAlert : public Alert {
public:
    void init() override;
    void close(std::function<void()> onClose = {}) override;
    void dispose() override;

protected:
    void createChildren() override;

private:
    Ref<Container> createBubbles();
    void enter(const Ref<TaskBubble>& bubble, double delay);
    void onTouch(class TouchEvent& event);
    void leave();
    void flyIcon(const Ref<TaskBubble>& bubble, int index) const;

    bool isBossLevel = false; // everything is for the sea king
    std::vector<Ref<TaskBubble>> bubbles;
    Ref<ClipProxy> garland;
    Timers::Id exitTimer = 0, closeTimer = 0;
    bool leaving = false;
};

} // namespace olvara
