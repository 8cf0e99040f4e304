#pragma once

#include "core/ui/Alert.h"

namespace olvara {

// The board has no move left: mix the pieces, or end the level.
class NoPossibleMovesAlert : public Alert {
protected:
    void createChildren() override;
};

} // namespace olvara
