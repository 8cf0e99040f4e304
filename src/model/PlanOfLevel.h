#pragma once

#include "board/BoardPlan.h"
#include "model/vos/LevelVO.h"

namespace olvara {

// A level of the catalogue as the rules of the board need it, with the tasks of the present attempt.
board::BoardPlan planOf(const LevelVO& level, const std::vector<Ref<TaskVO>>& tasks);

} // namespace olvara
