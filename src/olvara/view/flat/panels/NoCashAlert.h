#pragma once

#include "core/ui/Alert.h"

namespace olvara {

// The coins are not enough for what the player wants in the scene's shop; the next level brings some.
class NoCashAlert : public Alert {
protected:
    void createChildren() override;

private:
    void play();
};

} // namespace olvara
