#include "olvara/view/flat/FingerWay.h"

#include <algorithm>

namespace olvara {

double distanceFromWay(const Touch& finger, const DisplayObject& space, Point place) {
    const Point from = finger.previousIn(space), way = finger.in(space)-from, toPlace = place - from;
    const double length = way.x * way.x + way.y * way.y;
    const double part = length > 0 ? std::clamp((toPlace.x * way.x + toPlace.y * way.y) / length, 0.0, 1.0) : 0;
    return (toPlace - way * part).length();
}

} // namespace olvara
