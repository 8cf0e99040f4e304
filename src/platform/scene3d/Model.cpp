#include "platform/scene3d/Model.h"

#include "platform/base/Log.h"
#include "platform/scene3d/Playing.h"
#include "platform/scene3d/ShapeData.h"

#include <algorithm>
#include <cmath>

namespace olvara {

Pose Model::Playing::pose(const Skeleton& skeleton) const {
    Pose now = skeleton.poseAt(frame);
    if (blended >= blendFrames)
        return now;
    return between(before, now, static_cast<float>(blended) / static_cast<float>(blendFrames));
}

bool Model::Playing::goToStart(std::string_view name) {
    const auto found = std::ranges::find(ranges, name, &FrameRange::name);
    if (found == ranges.end()) {
        logLine("A model has no frames called \"" + std::string(name) + "\"");
        return false;
    }
    range = *found;
    frame = range.first;
    blendFrames = blended = 0;
    return true;
}

Model::Model(Ref<ModelShape> shape) : look(std::move(shape)), playing(std::make_unique<Playing>()) {}

Model::~Model() = default;

void Model::setShape(Ref<ModelShape> shape) { look = std::move(shape); }

void Model::addRange(FrameRange range) {
    std::erase_if(playing->ranges, [&](const FrameRange& old) { return old.name == range.name; });
    playing->ranges.push_back(std::move(range));
}

void Model::play(std::string_view range, int blendFrames) {
    Pose before;
    if (look && blendFrames > 0)
        before = playing->pose(look->inside->skeleton);
    if (!playing->goToStart(range))
        return;
    if (!before.empty()) {
        playing->before = std::move(before);
        playing->blendFrames = blendFrames;
    }
}

void Model::setSpeed(int speed) { playing->speed = speed; }
double Model::frame() const { return playing->frame; }
const std::string& Model::range() const { return playing->range.name; }

void Model::advance(int displayedFrames) {
    playing->blended = std::min(playing->blended + displayedFrames, playing->blendFrames);

    // The last frame looks like the first one, so the range starts over when it gets there.
    const int length = playing->range.last - playing->range.first;
    if (length > 0)
        playing->frame = playing->range.first + std::fmod(playing->frame - playing->range.first + playing->speed * displayedFrames, length);
}

} // namespace olvara
