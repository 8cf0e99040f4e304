#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

#include <vector>

namespace olvara {

// Where a joint stands in its parent.
struct JointPlace {
    glm::vec3 position{0};
    glm::quat turn{1, 0, 0, 0};
    glm::vec3 scale{1};
};
using Pose = std::vector<JointPlace>;

Pose between(const Pose& from, const Pose& to, float share);

// The joints that bend a shape, and how they move in time.
struct Skeleton {
    static constexpr int kMostBones = 32;
    static constexpr float kFramesPerSecond = 30;

    // One kind of movement of one joint, in straight steps between keys.
    struct Movement {
        enum class Kind { position, turn, scale };
        std::size_t joint = 0;
        Kind kind = Kind::turn;
        std::vector<float> times{}; // seconds, rising; never empty
        std::vector<glm::vec4> values{};
    };

    // The joints that corners of the shape follow, with the way from the shape's to their own space.
    struct Bone {
        std::size_t joint = 0;
        glm::mat4 fromShape{1};
    };

    Pose rest;
    std::vector<int> parents; // of each joint, always an earlier one; -1 for none
    std::vector<Bone> bones;
    std::vector<Movement> movements;

    Pose poseAt(double frame) const;
    std::vector<glm::mat4> bonesIn(const Pose& pose) const; // one that does nothing where there are no bones
};

} // namespace olvara
