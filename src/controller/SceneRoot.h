#pragma once

#include "platform/base/Counted.h"
#include "platform/base/Geometry.h"

namespace olvara {

// The underwater scene, as those who draw the frame know it.
class SceneRoot : public virtual Counted {
public:
    virtual void show(bool visible = true) = 0; // its models
    virtual void start() = 0;                   // fish swim, decorations move
    virtual void stop() = 0;
    virtual void setViewport(const Rectangle& pixels) = 0;
};

} // namespace olvara
