#pragma once

#include "platform/display/Container.h"

namespace olvara {

// What stands at the left of the board in a duel, in place of the sea friends: the points, and both players with their goals.
class DuelColumn : public Container {
public:
    DuelColumn();
    void fitStage();
};

} // namespace olvara
