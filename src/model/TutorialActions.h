#pragma once

#include "model/vos/TutorialVO.h"

namespace olvara {

// What some steps do besides being shown: they lend the player a booster for nothing, open the boosters' bar, count in the
// statistics of the first hour.
void beginTutorialStep(TutorialVO& step);
void endTutorialStep(const TutorialVO& step);

// Some steps praise the player for the booster that their lesson was about. Has he used it? The lesson may have ended in vain.
bool isDeserved(const TutorialVO& step);

} // namespace olvara
