#pragma once

#include "core/ui/Button.h"
#include "core/ui/Panel.h"
#include "events/OpenPanelEvent.h"
#include "model/vos/FriendVO.h"
#include "platform/time/Tween.h"
#include "view/panels/TurnedPanel.h"

namespace olvara {

// A friend whose scenes can be visited. The player stands among them, without a button.
class VisitFriendItem : public Container {
public:
    explicit VisitFriendItem(const Ref<FriendVO>& host);

    const bool isMe;
};

// Somebody who doesn't play yet. A tap sends an invitation.
class VisitFriendInviteItem : public Container {
public:
    explicit VisitFriendInviteItem(const Ref<FriendVO>& invited);
};

// All friends along a dotted way, in the order of how far they have come, and some who could be invited. Upright the way leads up
// and is dragged, lying it leads to the right and is moved by arrows.
class VisitFriendPanel : public Panel {
public:
    void onResize() override { turned.onResize(*this); }

protected:
    void createChildren() override;

private:
    int createRow();
    void createInvitations();
    void createArrows(int me);
    void scroll(double by);

    const TurnedPanel turned{OpenPanelEvent::VISIT_FRIEND_PANEL};
    Ref<Button> scrollRightButton, scrollLeftButton;
    Ref<Container> row;
    double rowWidth = 0, windowWidth = 0;
    Ref<Tween> scrolling;
};

} // namespace olvara
