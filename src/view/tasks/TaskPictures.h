#pragma once

#include "model/vos/TaskVO.h"

#include <string>

namespace olvara {

// The picture of what a task collects: it stands in bubbles and panels, and it is what flies from the board. Empty for tasks without one.
std::string flyingTextureName(const TaskVO& task);

} // namespace olvara
