#pragma once

#include "board/BoardPlan.h"
#include "model/vos/LevelVO.h"

namespace olvara {

// The settings of a level: what the game data calls each, how it is read, and where the rules of the board find it. One row each.
void takeSettings(LevelVO& level, const Value& parameters);
void handSettings(const LevelVO& level, board::BoardPlan& plan);

} // namespace olvara
