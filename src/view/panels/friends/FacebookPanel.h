#pragma once

#include "core/ui/Panel.h"

namespace olvara {

// Invites a player to log in to the social network. It grows out of the button that opened it.
class FacebookPanel : public Panel {
public:
    inline static Point startPos; // that button's middle, on the stage; set before the panel is opened

    void init() override;

protected:
    void createChildren() override;
};

} // namespace olvara
