#pragma once

#include "platform/display/ScrollContainer.h"
#include "platform/display/SliceImage.h"

namespace olvara {

// Floats at the right edge of a list while its content moves, and shows by height and place which part of it is seen.
class ScrollBar : public SliceImage {
public:
    // first, second: the heights of the picture between which it stretches.
    ScrollBar(Ref<Texture> picture, double first, double second);

    static double heightFor(const ScrollContainer& list);

private:
    void onFrame(class FrameEvent& event);
    void follow(const ScrollContainer& list);

    double position = 0; // of the list when it was last seen
    double rests = 0;    // seconds since it last moved
};

} // namespace olvara
