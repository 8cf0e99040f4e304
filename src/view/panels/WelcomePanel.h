#pragma once

#include "core/ui/Panel.h"

namespace olvara {

// Welcomes a player and offers the login to the social network.
class WelcomePanel : public Panel {
protected:
    void createChildren() override;
};

} // namespace olvara
