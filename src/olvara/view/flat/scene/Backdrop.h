#pragma once

#include "platform/display/Container.h"

namespace olvara {

// The picture of the scene with all that stands in it. Many a plant is smaller on a phone than a fingertip: who touches open water close
// beside one means it. What the player moves can be taken wherever it is seen.
class Backdrop : public Container {
public:
    DisplayObject* hitTest(Point point) override;
};

} // namespace olvara
