#pragma once

#include "platform/display/Container.h"

namespace olvara {

// What stands in the place of the sea friends in a duel: the points, and both players with their goals.
class DuelColumn : public Container {
public:
    DuelColumn();

private:
    void fitStage();
};

} // namespace olvara
