#pragma once

#include "view/panels/AfterLevelPanel.h"

namespace olvara {

// Asks whether the game may post on the social network. initObj: the name of the permission.
class PermissionsPanel : public AfterLevelPanel {
protected:
    void createChildren() override;
};

} // namespace olvara
