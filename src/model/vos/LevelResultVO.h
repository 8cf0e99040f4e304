#pragma once

#include "core/vos/GenericVO.h"

namespace olvara {

// How a level ended: what the panel after it shows.
class LevelResultVO : public GenericVO {
public:
    int levelNo = 0;
    int xpPoints = 0;
    int score = 0; // 0 unless the level was won
    int bestScore = 0;
    int realScore = 0; // also of a lost level
    int stars = 0;
    int oldStars = 0; // before
    int realStars = 0;
    int prize = 0; // for the new star
    std::string ending;
    bool isHighScore = false;
    bool tasksDone = false;
    int movesBonus = 0; // cash
    bool scoreDone = false; // enough for the first star

    bool isFirstWin() const { return stars > 0 && oldStars == 0; }

    const FieldTable& fields() const override;
};

} // namespace olvara
