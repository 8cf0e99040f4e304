#pragma once

#include "core/vos/GenericVO.h"

#include <vector>

namespace olvara {

// How sets of the end-game loop are made, for those whose number lies in the range.
class LoopInfoVO : public GenericVO {
public:
    explicit LoopInfoVO(const Value& obj = {}) { fromObject(obj); }

    std::vector<int> range;        // the first and the last set
    int numLevels = 0;             // positions in a set
    std::vector<int> rewardLevels; // positions that pay a gift box
    Value rewards;                 // one for each of them: {coins, lives, helpers}
    int winCoinReward = 0;         // for every position
    Value exactPreset;             // level numbers by position; nothing where one is drawn
    Value difficultyProbability;   // a list of {levelsRange, difficultyChance}

    const FieldTable& fields() const override {
        static const FieldTable table{
            field("range", &LoopInfoVO::range),
            field("numLevels", &LoopInfoVO::numLevels),
            field("rewardLevels", &LoopInfoVO::rewardLevels),
            field("rewards", &LoopInfoVO::rewards),
            field("winCoinReward", &LoopInfoVO::winCoinReward),
            field("exactPreset", &LoopInfoVO::exactPreset),
            field("difficultyProbability", &LoopInfoVO::difficultyProbability),
        };
        return table;
    }
};

} // namespace olvara
