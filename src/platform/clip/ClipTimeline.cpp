#include "platform/clip/ClipTimeline.h"

#include <algorithm>
#include <cmath>

namespace olvara {

bool ClipLayer::isThereAt(int frame) const {
    return spans.empty() || std::ranges::any_of(spans, [&](const auto& span) { return span.first <= frame && frame <= span.second; });
}

ClipPose ClipLayer::poseAt(double frame) const {
    const auto next = std::ranges::upper_bound(keys, frame, {}, &ClipKey::frame);
    if (next == keys.begin())
        return next->pose;
    const ClipKey& before = *std::prev(next);
    if (next == keys.end() || !before.toNext)
        return before.pose;

    const double way = (*before.toNext)((frame - before.frame) / (next->frame - before.frame));
    const auto between = [&](double ClipPose::* value) { return std::lerp(before.pose.*value, next->pose.*value, way); };
    return {between(&ClipPose::x),      between(&ClipPose::y),        between(&ClipPose::scaleX),
            between(&ClipPose::scaleY), between(&ClipPose::rotation), between(&ClipPose::alpha)};
}

const ClipLabel* ClipTimeline::find(std::string_view label) const {
    const auto found = std::ranges::find(labels, label, &ClipLabel::name);
    return found == labels.end() ? nullptr : &*found;
}

} // namespace olvara
