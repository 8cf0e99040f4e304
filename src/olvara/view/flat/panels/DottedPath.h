#pragma once

#include "platform/display/Container.h"

#include <vector>

namespace olvara {

// Draws the dotted way that joins the places of a row, beneath them: a smooth curve through all points, its dots
// evenly apart.
void drawDottedPath(Container& row, const std::vector<Point>& points, int dots);

} // namespace olvara
