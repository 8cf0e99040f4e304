#pragma once

#include "core/ui/Alert.h"

namespace olvara {

// A sea mine is about to go off: defuse it for diamonds, or lose the level.
class MovesBlowAlert : public Alert {
protected:
    void createChildren() override;
};

} // namespace olvara
