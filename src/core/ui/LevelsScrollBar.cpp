#include "core/ui/LevelsScrollBar.h"

#include "platform/display/Touch.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr double kMargin = 12, kFirstMargin = 1.2 * kMargin; // the thumb stays inside the track's round ends
constexpr double kMiddle = 13;

} // namespace

LevelsScrollBar::LevelsScrollBar(const Ref<Texture>& track, const Ref<Texture>& thumb)
    : track(make<Image>(track)), thumb(make<Image>(thumb)), length(this->track->width()) {
    this->thumb->centrePivot();
    this->thumb->setY(kMiddle);
    this->thumb->setTouchable(false);
    addChild(this->track);
    addChild(this->thumb);
    this->track->listen("touch", this, &LevelsScrollBar::onTouch);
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
