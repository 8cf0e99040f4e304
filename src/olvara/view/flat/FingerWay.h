#pragma once

#include "platform/display/Touch.h"

namespace olvara {

// How near a finger has come to a place since it was last heard of: a phone tells only now and then of a quick one. In units of the space.
double distanceFromWay(const Touch& finger, const DisplayObject& space, Point place);

} // namespace olvara
