#pragma once

#include "platform/display/Container.h"

namespace olvara {

// The root of the lower 2D layer. The underwater scene puts its backdrop beneath it; this only hides and shows the layer.
class BottomLayerSupport : public Container {};

} // namespace olvara
