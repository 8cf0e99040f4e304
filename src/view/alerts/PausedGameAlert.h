#pragma once

#include "core/ui/Alert.h"

namespace olvara {

// The level waits until the player goes on.
class PausedGameAlert : public Alert {
protected:
    void createChildren() override;
};

} // namespace olvara
