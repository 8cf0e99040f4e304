#include "model/vos/LevelVO.h"

#include <algorithm>

namespace olvara {

int LevelVO::countCells(const std::function<bool(const SlotVO& cell)>& counts) const {
    int count = 0;
    for (const std::vector<SlotVO>& row : layout)
        count += static_cast<int>(std::ranges::count_if(row, counts));
    return count;
}

const FieldTable& LevelVO::fields() const {
    static const FieldTable table{field("number", &LevelVO::number),
                                  field("mode", &LevelVO::mode),
                                  field("colors", &LevelVO::colors),
                                  field("colorWeights", &LevelVO::colorWeights),
                                  field("activeColors", &LevelVO::activeColors),
                                  field("olvara", &LevelVO::olvara),
                                  field("stars", &LevelVO::stars),
                                  field("score", &LevelVO::score),
                                  field("time", &LevelVO::time),
                                  field("moves", &LevelVO::moves),
                                  field("tasks", &LevelVO::tasks),
                                  field("collect", &LevelVO::collect),
                                  field("collectablesMax", &LevelVO::collectablesMax),
                                  field("collectablesRate", &LevelVO::collectablesRate),
                                  field("extraTimeRate", &LevelVO::extraTimeRate),
                                  field("bombMoves", &LevelVO::bombMoves),
                                  field("bossHits", &LevelVO::bossHits),
                                  field("bossThrow", &LevelVO::bossThrow),
                                  field("bossThrowRate", &LevelVO::bossThrowRate),
                                  field("pigXmoves", &LevelVO::pigXmoves),
                                  field("snowBallDropNumber", &LevelVO::snowBallDropNumber),
                                  field("snowBallMeltMoves", &LevelVO::snowBallMeltMoves),
                                  field("wbucketHits", &LevelVO::wbucketHits),
                                  field("spitterMovesIdle", &LevelVO::spitterMovesIdle),
                                  field("spitterRotation", &LevelVO::spitterRotation),
                                  field("ibs", &LevelVO::ibs),
                                  field("bombRate", &LevelVO::bombRate),
                                  field("crateRate", &LevelVO::crateRate),
                                  field("doubleCrateRate", &LevelVO::doubleCrateRate),
                                  field("mysteryRate", &LevelVO::mysteryRate),
                                  field("tortoiseRate", &LevelVO::tortoiseRate),
                                  field("stumpRate", &LevelVO::stumpRate),
                                  field("silverRate", &LevelVO::silverRate),
                                  field("goldenRate", &LevelVO::goldenRate),
                                  field("ladybugRate", &LevelVO::ladybugRate),
                                  field("waterBucketRate", &LevelVO::waterBucketRate),
                                  field("eggRate", &LevelVO::eggRate),
                                  field("eggShellRate", &LevelVO::eggShellRate),
                                  field("raspberryRate", &LevelVO::raspberryRate),
                                  field("dropItemRate", &LevelVO::dropItemRate),
                                  field("dropItemMax", &LevelVO::dropItemMax),
                                  field("minionIntelligence", &LevelVO::minionIntelligence),
                                  field("minionsThrown", &LevelVO::minionsThrown),
                                  field("raspberryMoves", &LevelVO::raspberryMoves),
                                  field("vdollIntelligence", &LevelVO::vdollIntelligence),
                                  field("vdollHits", &LevelVO::vdollHits),
                                  field("sliceAnim", &LevelVO::sliceAnim),
                                  field("initialBosses", &LevelVO::initialBosses),
                                  field("entryPointsRowThreshold", &LevelVO::entryPointsRowThreshold),
                                  field("pos", &LevelVO::pos),
                                  field("map", &LevelVO::map),
                                  field("mapPos", &LevelVO::mapPos),
                                  field("mapSlice", &LevelVO::mapSlice),
                                  field("mapNextRow", &LevelVO::mapNextRow),
                                  field("emptyRowNext", &LevelVO::emptyRowNext),
                                  field("emptyRowSliceNum", &LevelVO::emptyRowSliceNum),
                                  field("buyerMoves", &LevelVO::buyerMoves),
                                  field("failedAttempts", &LevelVO::failedAttempts),
                                  field("addMoves", &LevelVO::addMoves),
                                  field("minThreshold", &LevelVO::minThreshold),
                                  field("teleporters", &LevelVO::teleporters),
                                  field("exitpoints", &LevelVO::exitpoints),
                                  field("belts", &LevelVO::belts),
                                  field("rigEnabled", &LevelVO::rigEnabled),
                                  field("rigKick", &LevelVO::rigKick),
                                  field("rigLevelIncrease", &LevelVO::rigLevelIncrease),
                                  field("is_near_miss", &LevelVO::is_near_miss),
                                  field("rigged", &LevelVO::rigged)};
    return table;
}

} // namespace olvara
