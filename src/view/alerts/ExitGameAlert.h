#pragma once

#include "core/ui/Alert.h"

namespace olvara {

// Asks whether the player really wants to leave a level. Who opens it has paused the level.
class ExitGameAlert : public Alert {
protected:
    void createChildren() override;
};

} // namespace olvara
