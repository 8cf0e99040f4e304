#pragma once

#include "core/ui/Panel.h"

namespace olvara {

// The innermost panel that the view stands in; nullptr where there is none.
Panel* panelAround(const DisplayObject& view);

} // namespace olvara
