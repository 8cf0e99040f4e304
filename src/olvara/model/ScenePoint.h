#pragma once

#include <cmath>

namespace olvara {

// A place in the underwater scene. On the screen +x lies to the left and +z at the bottom; +y comes toward the viewer.
struct ScenePoint {
    double x = 0, y = 0, z = 0;

    friend ScenePoint operator+(const ScenePoint& a, const ScenePoint& b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend ScenePoint operator-(const ScenePoint& a, const ScenePoint& b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend ScenePoint operator*(const ScenePoint& a, double by) { return {a.x * by, a.y * by, a.z * by}; }
    double length() const { return std::hypot(x, y, z); }
    bool operator==(const ScenePoint&) const = default;
};

} // namespace olvara
