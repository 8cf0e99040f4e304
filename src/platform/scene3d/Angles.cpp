#include "platform/scene3d/Angles.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/trigonometric.hpp>

#include <cmath>

namespace olvara {

namespace {

constexpr double kNothing = 1e-9; // what rounding leaves of a 0

// A leftover below 0 would turn half a turn into minus half a turn.
double angle(double sine, double cosine) {
    return glm::degrees(std::atan2(std::abs(sine) < kNothing ? 0 : sine, std::abs(cosine) < kNothing ? 0 : cosine));
}

} // namespace

glm::dmat3 rotationOf(const glm::dvec3& degrees) {
    const glm::dvec3 turns = glm::radians(degrees);
    return glm::mat3_cast(glm::angleAxis(turns.z, glm::dvec3(0, 0, 1)) * glm::angleAxis(turns.y, glm::dvec3(0, 1, 0)) *
                          glm::angleAxis(turns.x, glm::dvec3(1, 0, 0)));
}

glm::dvec3 anglesOf(const glm::dmat3& rotation) {
    const auto at = [&rotation](int row, int column) { return rotation[column][row]; };
    const double y = glm::degrees(std::asin(glm::clamp(-at(2, 0), -1.0, 1.0)));
    if (std::hypot(at(2, 1), at(2, 2)) < kNothing) // x and z turn about the same line: x takes all
        return {angle(-at(1, 2), at(1, 1)), y, 0};
    return {angle(at(2, 1), at(2, 2)), y, angle(at(1, 0), at(0, 0))};
}

} // namespace olvara
