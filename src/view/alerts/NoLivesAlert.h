#pragma once

#include "core/ui/Alert.h"

namespace olvara {

// No life is left for the level that the player wants to start. It waits while the player gets some, or looks at another game.
class NoLivesAlert : public Alert {
protected:
    void createChildren() override;
};

} // namespace olvara
