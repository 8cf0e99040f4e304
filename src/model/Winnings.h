#pragma once

#include "model/vos/LevelResultVO.h"

namespace olvara {

// Each win of a level brings one star, whatever the score, and the settings say what it pays.
int starsOfWin(int oldStars);
int prizeOfWin(int oldStars);

// Panels pay a level's winnings piece by piece once the hub is there. This has the device remember, in the moment the level
// ends, all that they still owe; what a sudden end leaves unpaid comes with the next start.
void keepWinnings(const LevelResultVO& result);

// The goals are reached and only the last cascades and explosions still run: whoever closes the game now has won all the same.
// The device remembers it until the level has ended. What it still remembers at a start is booked then.
void keepWin(int levelNo, int score);
void forgetWin();
void bookKeptWin();

} // namespace olvara
