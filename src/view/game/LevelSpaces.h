#pragma once

#include "platform/base/Geometry.h"

namespace olvara {

// How the stage of a level is shared out. On a lying phone sea friends stand left of the board and boosters right of it. On an upright one
// the board has the whole width, with the friends above it and the boosters below.
struct LevelSpaces {
    static Rectangle board(); // a square
    static Rectangle friendAt(int place, int places);
    static Rectangle boosters();
};

} // namespace olvara
