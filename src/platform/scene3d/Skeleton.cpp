#include "platform/scene3d/Skeleton.h"

#include <glm/gtc/matrix_transform.hpp>

#include <algorithm>

namespace olvara {

namespace {

glm::quat turnOf(const glm::vec4& value) { return glm::normalize(glm::quat(value.w, value.x, value.y, value.z)); }

void apply(const Skeleton::Movement& movement, float seconds, JointPlace& place) {
    const auto& times = movement.times;
    const auto later = static_cast<std::size_t>(std::upper_bound(times.begin(), times.end(), seconds) - times.begin());
    const std::size_t to = std::min(later, times.size() - 1), from = later == 0 ? 0 : later - 1;
    const float share = to == from ? 0 : (seconds - times[from]) / (times[to] - times[from]);

    const glm::vec4 &before = movement.values[from], &after = movement.values[to];
    switch (movement.kind) {
    case Skeleton::Movement::Kind::position: place.position = glm::vec3(glm::mix(before, after, share)); break;
    case Skeleton::Movement::Kind::scale: place.scale = glm::vec3(glm::mix(before, after, share)); break;
    case Skeleton::Movement::Kind::turn: place.turn = glm::slerp(turnOf(before), turnOf(after), share); break;
    }
}

} // namespace

Pose between(const Pose& from, const Pose& to, float share) {
    Pose mixed = to;
    for (std::size_t i = 0; i < std::min(from.size(), to.size()); ++i)
        mixed[i] = {glm::mix(from[i].position, to[i].position, share), glm::slerp(from[i].turn, to[i].turn, share),
                    glm::mix(from[i].scale, to[i].scale, share)};
    return mixed;
}

Pose Skeleton::poseAt(double frame) const {
    Pose pose = rest;
    for (const Movement& movement : movements)
        apply(movement, static_cast<float>(frame) / kFramesPerSecond, pose[movement.joint]);
    return pose;
}

std::vector<glm::mat4> Skeleton::bonesIn(const Pose& pose) const {
    if (bones.empty())
        return {glm::mat4(1)};

    std::vector<glm::mat4> joints;
    for (std::size_t i = 0; i < pose.size(); ++i) {
        const JointPlace& place = pose[i];
        const glm::mat4 inParent = glm::scale(glm::translate(glm::mat4(1), place.position) * glm::mat4_cast(place.turn), place.scale);
        joints.push_back(parents[i] < 0 ? inParent : joints[static_cast<std::size_t>(parents[i])] * inParent);
    }
    std::vector<glm::mat4> moved;
    for (const Bone& bone : bones)
        moved.push_back(joints[bone.joint] * bone.fromShape);
    return moved;
}

} // namespace olvara
