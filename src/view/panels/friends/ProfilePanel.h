#pragma once

#include "core/ui/Panel.h"

namespace olvara {

// Who the player is, and the next level.
class ProfilePanel : public Panel {
protected:
    void createChildren() override;
};

} // namespace olvara
