#pragma once

#include "platform/value/Value.h"

#include <string>

namespace olvara {

// Something fixed to a cell, under its piece or over it: a gem spinner ("spinCW", "spinCCW"), a fish beneath the covers
// ("fish1x2", "fish2x2", "fish2x3", "fish2x4"), a rope along one side ("rt", "rb", "rl", "rr").
struct BottomSlotVO {
    explicit BottomSlotVO(const Value& initObj)
        : column(initObj["col"].toWhole()), row(initObj["row"].toWhole()), type(initObj["type"].toText()),
          direction(initObj["direction"].toWhole()) {}

    int column, row;
    std::string type;
    int direction; // of a fish, in quarter turns
};

} // namespace olvara
