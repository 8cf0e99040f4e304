#pragma once

#include "model/vos/LevelResultVO.h"

namespace olvara {

// Panels pay a level's winnings piece by piece once the hub is there. This has the device remember, in the moment the level
// ends, all that they still owe; what a sudden end leaves unpaid comes with the next start.
void keepWinnings(const LevelResultVO& result);

} // namespace olvara
