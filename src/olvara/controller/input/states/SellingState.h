#pragma once

#include "olvara/controller/FishController.h"
#include "olvara/controller/input/IOlvaraInputState.h"
#include "olvara/view/flat/CleanerAnimation.h"

namespace olvara {

// A landing net waits in the middle of the picture and then follows the finger. The first fish that it comes near is caught and offered for sale.
class SellingState : public IOlvaraInputState {
public:
    explicit SellingState(const Ref<FishController>& fish);

    void enter() override;
    void exit() override;
    void onFrame() override;

private:
    void onKey(class NativeEvent& event);
    void catchFish(const Ref<Fish>& one);
    void offer(const Ref<Fish>& one);

    const Ref<FishController> fish;
    Ref<CleanerAnimation> net;
    bool caught = false;
    bool held = false; // until the player takes it, the net waits in the middle
    Point pointerBefore;
};

} // namespace olvara
