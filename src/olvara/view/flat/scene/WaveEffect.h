#pragma once

#include "platform/display/DisplayObject.h"
#include "platform/graphics/Filter.h"

namespace olvara {

// Water that gently bends everything seen through it: a wandering picture of waves shifts the pixels of an object.
class WaveEffect : public Counted {
public:
    WaveEffect(const Ref<DisplayObject>& object, const Ref<Texture>& waves);
    ~WaveEffect() override { dispose(); }

    void dispose(); // the object stands still again

private:
    void onFrame();

    const Weak<DisplayObject> object;
    const Ref<DisplacementFilter> filter;
    double angle = 0; // radians on the way round
};

} // namespace olvara
