#pragma once

#include "core/ui/Button.h"
#include "core/ui/Panel.h"
#include "model/vos/FriendVO.h"
#include "platform/time/Tween.h"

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

// All friends along a dotted way, in the order of how far they have come, and some who could be invited.
class VisitFriendPanel : public Panel {
public:

protected:
    void createChildren() override;

private:
    int createRow();
    void createInvitations();
    void scroll(double by);

    Ref<Button> scrollRightButton, scrollLeftButton;
    Ref<Container> row;
    double rowWidth = 0, windowWidth = 0;
    Ref<Tween> scrolling;
};

} // namespace olvara
