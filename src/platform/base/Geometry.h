#pragma once

#include <algorithm>
#include <cmath>

namespace olvara {

struct Point {
    double x = 0;
    double y = 0;
    friend Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
    friend Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
    friend Point operator*(Point a, double by) { return {a.x * by, a.y * by}; }
    double length() const { return std::hypot(x, y); }
    bool operator==(const Point&) const = default;
};

struct Rectangle {
    double x = 0;
    double y = 0;
    double width = 0;
    double height = 0;

    double right() const { return x + width; }
    double bottom() const { return y + height; }
    Point centre() const { return {x + width / 2, y + height / 2}; }
    bool empty() const { return width <= 0 || height <= 0; }
    bool contains(Point point) const { return point.x >= x && point.x < right() && point.y >= y && point.y < bottom(); }
    bool contains(const Rectangle& other) const {
        return other.x >= x && other.y >= y && other.right() <= right() && other.bottom() <= bottom();
    }
    bool operator==(const Rectangle&) const = default;

    Rectangle unitedWith(const Rectangle& other) const;
    Rectangle intersectedWith(const Rectangle& other) const; // of size 0 where they do not meet
};

// Moves, turns, scales and skews points of the plane: x' = a x + c y + tx, y' = b x + d y + ty.
struct Matrix {
    double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Point apply(Point point) const { return {a * point.x + c * point.y + tx, b * point.x + d * point.y + ty}; }
    Matrix after(const Matrix& first) const; // first the other one, then this
    Matrix inverse() const;                  // all zeros where there is none
    Rectangle boundsOf(const Rectangle& rectangle) const;
    bool operator==(const Matrix&) const = default;
};

} // namespace olvara
