#pragma once

#include "board/Cell.h"
#include "board/Start.h"

#include <array>
#include <string>
#include <vector>

namespace olvara {

// All that is true of one attempt at a level, beside the board and the tasks. A start replaces it whole.
struct LevelSession {
    int levelNo = 0;
    std::string mode; // of the level: "tasks", "boss" …
    bool costsLife = false; // unless it is won

    int score = 0;
    int targetScore = 0; // the next goal
    int duelScore = 0;   // the part of it that goals have earned in a duel
    int movesLeft = 0;
    int movesMade = 0;
    int additionalMoves = 0;  // given at the start to those who keep failing
    int extraMoves = 0;       // by boosters
    int movesBonus = 0;       // cash that the blasts of the end have earned
    int movesBoughtCount = 0;

    int cyclesCnt = 1;              // 1 for the player's own match, 2 for the first cascade …
    int gemsDestroyedThisMove = 0;
    std::array<int, 6> gemsDestroyedMessages{-1, -1, -1, -1, -1, -1}; // praise already given in this move

    std::vector<board::Booster> boostersToLand; // picked before the level, still in the stock
    std::vector<board::Cell> boostedCells;      // of the pieces that they have changed

    std::string activeHelper; // the booster that is being aimed; empty for none
    std::string lastBooster;  // the last one that was used on the board
    int usedHelpers = 0;
    bool canUseWand = true;
    bool canUseDetonateAnimals = false;

    bool rigged = false;     // the difficulty aid may act
    bool isNearMiss = false; // it was lost, and a few more moves would have been enough
};

} // namespace olvara
