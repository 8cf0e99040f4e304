#include "platform/time/Path.h"

namespace olvara {

namespace {

Point quadratic(Point from, Point control, Point to, double t) {
    return from * ((1 - t) * (1 - t)) + control * (2 * t * (1 - t)) + to * (t * t);
}

Point cubic(Point from, Point fromTangent, Point to, Point toTangent, double t) {
    const double t2 = t * t, t3 = t2 * t;
    return from * (2 * t3 - 3 * t2 + 1) + fromTangent * (t3 - 2 * t2 + t) + to * (3 * t2 - 2 * t3) + toTangent * (t3 - t2);
}

} // namespace

Point Path::at(double part) const {
    if (points.empty())
        return {};
    const int pieces = static_cast<int>(points.size()) - 1;
    if (pieces == 0)
        return points.front();
    const double place = part * pieces;
    const int piece = static_cast<int>(std::clamp(place, 0.0, pieces - 1.0));
    const double t = place - piece;

    const Point from = points[piece], to = points[piece + 1];
    const auto tangent = [this](int inner) { return (points[inner + 1] - points[inner - 1]) * 0.5; };
    const bool isFirst = piece == 0, isLast = piece == pieces - 1;
    if (isFirst && isLast)
        return from + (to - from) * t;
    if (isFirst)
        return quadratic(from, to - tangent(1) * 0.5, to, t);
    if (isLast)
        return quadratic(from, from + tangent(piece) * 0.5, to, t);
    return cubic(from, tangent(piece), to, tangent(piece + 1), t);
}

} // namespace olvara
