#pragma once

#include "platform/base/Geometry.h"

namespace olvara {

// How far the hub's bars and buttons reach into the picture from each edge, in the hub's own units. What lives or lies in the scene
// keeps clear of them.
struct HubEdges {
    double sides, top, bottom;

    static constexpr HubEdges on(Point stage) { return stage.y > stage.x ? HubEdges{84, 142, 290} : HubEdges{84, 70, 130}; }
};

} // namespace olvara
