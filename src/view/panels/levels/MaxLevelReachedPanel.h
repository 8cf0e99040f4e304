#pragma once

#include "core/ui/Panel.h"

namespace olvara {

// Tells the player who has won every released level when more come. The level chooser follows it.
class MaxLevelReachedPanel : public Panel {
protected:
    void createChildren() override;

private:
    void onClose();
};

} // namespace olvara
