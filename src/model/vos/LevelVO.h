#pragma once

#include "events/SceneId.h"
#include "model/vos/BeltVO.h"
#include "model/vos/BottomSlotVO.h"
#include "model/vos/ExitpointVO.h"
#include "model/vos/SlotVO.h"
#include "model/vos/TaskVO.h"
#include "model/vos/TeleporterVO.h"
#include "model/vos/ToughSpotVO.h"

#include <functional>
#include <limits>
#include <map>
#include <string>
#include <vector>

namespace olvara {

// One level as the game data describes it: board, tasks, moves, and how often obstacles and items appear. Rates are percent
// chances of a new piece. How each setting is read stands in one row of LevelSettings.cpp.
class LevelVO : public Counted {
public:
    int number = 0; // from 1
    std::string mode;

    std::vector<int> colors;       // each colour as often as its weight, to be drawn from
    std::vector<int> colorWeights; // of colours 1 to 6
    int activeColors = 0;          // that appear at all
    SceneNumber olvara = 0;        // to which the level belongs
    std::vector<int> stars;        // percents of the score for one, two and three stars, then 100
    int score = 1000;
    int time = 60;
    std::vector<int> moves;        // of a player without a star here, with one, with more
    std::vector<Ref<TaskVO>> tasks;

    std::vector<int> collect;
    int collectablesMax = 1;
    int collectablesRate = 10;
    int extraTimeRate = 0;

    // Obstacles.
    int bombMoves = 0; // after which a turn bomb goes off
    int bossHits = 0;
    std::vector<std::string> bossThrow; // to draw from; an empty text: this time nothing
    int bossThrowRate = 0;
    int pigXmoves = 0; // for which a pig stays stunned
    int snowBallDropNumber = 0; // each turn
    int snowBallMeltMoves = 0;
    int wbucketHits = 0;
    int spitterMovesIdle = 0;
    bool spitterRotation = false;
    Value ibs; // values named "IB_1" to "IB_5"

    // New pieces.
    int bombRate = 0;
    int crateRate = 0;
    int doubleCrateRate = 0;
    int mysteryRate = 0;
    int tortoiseRate = 0;
    int stumpRate = 0;
    int silverRate = 0;
    int goldenRate = 0;
    int ladybugRate = 0;
    int waterBucketRate = 0;
    int eggRate = 0;
    int eggShellRate = 0;
    int raspberryRate = 0;
    int dropItemRate = 0;
    int dropItemMax = 0; // 0: no limit

    int minionIntelligence = 0;
    int minionsThrown = 0;
    int raspberryMoves = 0;
    int vdollIntelligence = 0;
    int vdollHits = 0;

    std::string sliceAnim; // animations in its row of the map: "3,7"
    LevelLayout layout;
    std::vector<BottomSlotVO> bottomObjects;
    int entryPointsRowThreshold = 0; // columns that begin lower get no new pieces

    // Its place on the map.
    Point pos;
    int map = 0;
    int mapPos = 0; // 0 to 4 in the row
    int mapSlice = 0; // picture of the row
    bool mapNextRow = false;
    bool emptyRowNext = false;
    int emptyRowSliceNum = 0;

    int buyerMoves = 0;         // for those who have paid; 0: as for the others
    std::string failedAttempts; // "3,5,8": after so many fails …
    std::string addMoves;       // "2,4,6": … so many more moves
    int minThreshold = 0;

    std::vector<BottomSlotVO> topObjects;
    std::vector<Ref<TeleporterVO>> teleporters;
    std::vector<Ref<ExitpointVO>> exitpoints;
    std::vector<Ref<BeltVO>> belts;

    // The difficulty aid.
    int rigEnabled = 0;
    std::map<std::string, ToughSpotVO, std::less<>> toughSpots; // by "row:col"
    int rigKick = 0;
    double rigLevelIncrease = std::numeric_limits<double>::quiet_NaN();

    int countCells(const std::function<bool(const SlotVO& cell)>& counts) const;
};

} // namespace olvara
