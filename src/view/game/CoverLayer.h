#pragma once

#include "board/News.h"
#include "platform/display/Container.h"
#include "platform/time/Tweens.h"

#include <map>

namespace olvara {

// What lies in the cells under the pieces: jelly, sand and glowing puddles.
class CoverLayer : public Container {
public:
    CoverLayer(Tweens& motion, const board::BoardPlan& plan);

    void show(const board::Covered& news);

private:
    void cover(board::Cell cell, board::CoverKind kind, int layers);

    Tweens& motion;
    std::map<std::pair<int, int>, Ref<DisplayObject>> pictures; // by row and column
};

} // namespace olvara
