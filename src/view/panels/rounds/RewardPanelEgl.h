#pragma once

#include "core/ui/Button.h"
#include "core/ui/ClipProxy.h"
#include "core/ui/Panel.h"

namespace olvara {

// A gift box of the extra rounds opens and shows what is in it. The player takes it, or it is taken after a while; only then does the
// model of the rounds credit it.
//
// initObj: {giftBoxNo: 1 to 3}
class RewardPanelEgl : public Panel {
public:
    Rectangle ownBounds() const override; // without the rays and the darkness

protected:
    void createChildren() override;

private:
    void darken();
    void openBox();
    void showPrizes();
    void showClaimButton();
    void claim();
    void later(double seconds, void (RewardPanelEgl::*step)());

    Ref<DisplayObject> support;
    Ref<ClipProxy> rays, title, box;
    Ref<Container> prizes;
    Ref<Button> claimButton;
    bool isClaimed = false;
};

} // namespace olvara
