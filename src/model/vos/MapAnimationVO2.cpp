#include "model/vos/MapAnimationVO2.h"

namespace olvara {

const FieldTable& MapAnimationVO2::fields() const {
    static const FieldTable table{
        field("id", &MapAnimationVO2::id),
        field("type", &MapAnimationVO2::type),
        field("x", &MapAnimationVO2::x),
        field("y", &MapAnimationVO2::y),
        field("x0", &MapAnimationVO2::x0),
        field("y0", &MapAnimationVO2::y0),
        field("x1", &MapAnimationVO2::x1),
        field("y1", &MapAnimationVO2::y1),
        field("speed", &MapAnimationVO2::speed),
        field("irregular", &MapAnimationVO2::irregular),
        field("irregularDynamic", &MapAnimationVO2::irregularDynamic),
        field("reverted", &MapAnimationVO2::reverted),
        field("allowRevert", &MapAnimationVO2::allowRevert),
        field("zOrder", &MapAnimationVO2::zOrder),
        field("delay", &MapAnimationVO2::delay),
        field("idleCount", &MapAnimationVO2::idleCount),
        field("deltaX", &MapAnimationVO2::deltaX),
        field("deltaY", &MapAnimationVO2::deltaY),
    };
    return table;
}

} // namespace olvara
