#pragma once

#include "core/utils/AlignUtil.h"

namespace olvara {

// The way to something on the screen. When the phone is turned meanwhile, the thing goes on to where its goal stands then.
void flyToGoal(const Ref<DisplayObject>& thing, std::function<Point()> goal, Flight flight);

} // namespace olvara
