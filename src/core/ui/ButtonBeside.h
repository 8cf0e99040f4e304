#pragma once

#include "core/ui/Button.h"

namespace olvara {

// A fingertip is larger than a small button. Gives the one that is meant by a touch close beside it; the point is in the view's
// coordinates. What can be scrolled is left out: fingers land between its buttons to drag it.
Button* buttonBeside(Container& view, Point point);

} // namespace olvara
