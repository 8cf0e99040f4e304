#pragma once

#include "olvara/controller/FishController.h"
#include "olvara/controller/input/IOlvaraInputState.h"
#include "olvara/view/flat/CleanerAnimation.h"

namespace olvara {

// A landing net follows the finger. The first fish that it comes near is caught and offered for sale.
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
};

} // namespace olvara
