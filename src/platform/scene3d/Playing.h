#pragma once

#include "platform/scene3d/Model.h"
#include "platform/scene3d/Skeleton.h"

namespace olvara {

// Where a model's animation stands.
struct Model::Playing {
    std::vector<FrameRange> ranges;
    FrameRange range; // the present one; without a name before any
    double frame = 0;
    int speed = 1;

    // While a range is blended in: what the model looked like before, and the displayed frames this takes and has taken.
    Pose before;
    int blendFrames = 0, blended = 0;

    Pose pose(const Skeleton& skeleton) const;
    bool goToStart(std::string_view name); // false for an unknown range
};

} // namespace olvara
