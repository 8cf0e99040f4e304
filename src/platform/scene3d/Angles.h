#pragma once

#include <glm/mat3x3.hpp>
#include <glm/vec3.hpp>

namespace olvara {

// Three angles in degrees as one rotation: first about x, then y, then z.
glm::dmat3 rotationOf(const glm::dvec3& degrees);

// The angles of a rotation, y within 90 to either side.
glm::dvec3 anglesOf(const glm::dmat3& rotation);

} // namespace olvara
