#pragma once

#include "platform/display/ScrollContainer.h"
#include "platform/display/SliceImage.h"

#include <optional>

namespace olvara {

// Stands in a groove at the right of a list while that is taller than its window. Where a mouse plays, it takes the place of the
// floating bar: dragging the handle moves the list, and a press on the groove brings the handle there.
class FixedScrollBar : public Container {
public:
    // first, second: the heights of the handle's picture between which it stretches.
    FixedScrollBar(const Ref<ScrollContainer>& list, const Ref<Texture>& picture, double first, double second);

private:
    void follow();
    void onTouch(class TouchEvent& event);

    const Weak<ScrollContainer> list;
    Ref<SliceImage> groove, handle;
    std::optional<double> grip; // at which height the mouse holds the handle
};

} // namespace olvara
