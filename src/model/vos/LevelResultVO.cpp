#include "model/vos/LevelResultVO.h"

namespace olvara {

const FieldTable& LevelResultVO::fields() const {
    static const FieldTable table{
        field("levelNo", &LevelResultVO::levelNo),
        field("xpPoints", &LevelResultVO::xpPoints),
        field("score", &LevelResultVO::score),
        field("bestScore", &LevelResultVO::bestScore),
        field("realScore", &LevelResultVO::realScore),
        field("stars", &LevelResultVO::stars),
        field("oldStars", &LevelResultVO::oldStars),
        field("realStars", &LevelResultVO::realStars),
        field("prize", &LevelResultVO::prize),
        field("ending", &LevelResultVO::ending),
        field("isHighScore", &LevelResultVO::isHighScore),
        field("tasksDone", &LevelResultVO::tasksDone),
        field("movesBonus", &LevelResultVO::movesBonus),
        field("scoreDone", &LevelResultVO::scoreDone),
    };
    return table;
}

} // namespace olvara
