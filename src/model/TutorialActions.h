#pragma once

#include "model/vos/TutorialVO.h"

namespace olvara {

// What some steps do besides being shown: they lend the player a booster for nothing, open the boosters' bar, count in the
// statistics of the first hour.
void beginTutorialStep(TutorialVO& step);
void endTutorialStep(const TutorialVO& step);

} // namespace olvara
