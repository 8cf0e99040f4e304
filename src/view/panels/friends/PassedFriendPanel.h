#pragma once

#include "view/panels/AfterLevelPanel.h"

namespace olvara {

// The player has overtaken a friend.
//
// initObj: {opponent: a FriendVO, level: the player's}
class PassedFriendPanel : public AfterLevelPanel {
protected:
    void createChildren() override;
};

} // namespace olvara
