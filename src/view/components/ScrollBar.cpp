#include "view/components/ScrollBar.h"

#include "platform/display/Stage.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr double kStays = 0.5, kFades = 0.3;  // seconds after the last movement
constexpr double kMargin = 2, kShortest = 30; // units

} // namespace

ScrollBar::ScrollBar(Ref<Texture> picture, double first, double second) : SliceImage(std::move(picture), first, second) {
    setTouchable(false);
    setAlpha(0);
    listen(FrameEvent::kType, this, &ScrollBar::onFrame);
}

void ScrollBar::onFrame(FrameEvent& event) {
    const auto* const list = dynamic_cast<const ScrollContainer*>(parent());
    if (!list)
        return;
    rests += event.seconds;
    if (list->scrollPosition() != position)
        follow(*list);
    else if (alpha() > 0)
        setAlpha(std::clamp(1 - (rests - kStays) / kFades, 0.0, 1.0));
}

double ScrollBar::heightFor(const ScrollContainer& list) {
    const double window = list.ownBounds().height;
    return std::max(kShortest, window * window / (window + list.maxScrollPosition()));
}

void ScrollBar::follow(const ScrollContainer& list) {
    position = list.scrollPosition();
    const Rectangle window = list.ownBounds();
    const double last = list.maxScrollPosition();
    if (last <= 0)
        return;
    setHeight(heightFor(list));
    setPosition(window.width - width() - kMargin, position / last * (window.height - height()));
    setAlpha(1);
    rests = 0;
}

} // namespace olvara
