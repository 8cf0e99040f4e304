#pragma once

#include "model/vos/LevelVO.h"

#include <vector>

namespace olvara {

// The tasks of a level as an attempt begins with them: copies that count.
std::vector<Ref<TaskVO>> freshTasksOf(const LevelVO& level);

} // namespace olvara
