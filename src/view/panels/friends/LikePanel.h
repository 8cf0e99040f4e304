#pragma once

#include "view/panels/AfterLevelPanel.h"

namespace olvara {

// On the web: asks the player to like the game's page.
class LikePanel : public AfterLevelPanel {
protected:
    void createChildren() override;
};

} // namespace olvara
