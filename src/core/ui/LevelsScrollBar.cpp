#include "core/ui/LevelsScrollBar.h"

#include "core/Runtime.h"
#include "platform/display/Touch.h"
#include "platform/graphics/TextureStore.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr double kMargin = 12, kFirstMargin = 1.2 * kMargin; // the thumb stays inside the track's round ends
constexpr double kMiddle = 13;

Ref<Image> picture(std::string_view name) { return make<Image>(Runtime::application().textures().find(name)); }

} // namespace

LevelsScrollBar::LevelsScrollBar()
    : track(picture("panels/levelsScrollerTrack")), thumb(picture("panels/levelsScrollerThumb")), length(track->width()) {
    thumb->centrePivot();
    thumb->setY(kMiddle);
    thumb->setTouchable(false);
    addChild(track);
    addChild(thumb);
    track->listen("touch", this, &LevelsScrollBar::onTouch);
    setValue(0);
}

void LevelsScrollBar::setValue(double value) {
    shown = value;
    moveThumb(value * length);
}

void LevelsScrollBar::moveThumb(double x) { thumb->setX(std::clamp(x, kFirstMargin, length - kMargin)); }

void LevelsScrollBar::onTouch(TouchEvent& event) {
    const Touch* const touch = event.touchOn(*track);
    if (!touch || touch->phase == TouchPhase::hover)
        return;
    moveThumb(touch->in(*track).x);
    shown = thumb->x() / length;
    dispatch("change");
}

} // namespace olvara
