#pragma once

#include "platform/base/Geometry.h"

#include <vector>

namespace olvara {

// A smooth curve through points, with equal time for each piece. At an inner point it runs along half the vector from
// the point before to the one after; pieces between inner points are cubic, the first and the last are quadratic.
class Path {
public:
    explicit Path(std::vector<Point> points) : points(std::move(points)) {}
    Point at(double part) const; // part from 0 (first point) to 1 (last)
    void setStart(Point start) { points.at(0) = start; }

private:
    std::vector<Point> points;
};

} // namespace olvara
