#include "platform/display/ScrollContainer.h"

#include "platform/display/Layer.h"
#include "platform/display/Touch.h"
#include "platform/display/TouchTracker.h"
#include "platform/time/Ease.h"

#include <algorithm>
#include <cmath>

namespace olvara {

namespace {

constexpr double kThrowSeconds = 0.8;    // until thrown content rests
constexpr double kRestMilliseconds = 80; // a finger that has rested so long throws nothing
constexpr double kLeastThrow = 10;       // units; less is a trembling finger

constexpr double kSurroundings = 50; // units by which glows and moving pictures may reach out of a row

constexpr double kBarStays = 0.5, kBarFades = 0.3; // seconds after the last movement
constexpr double kBarMargin = 2, kShortestBar = 30; // units

} // namespace

ScrollContainer::ScrollContainer(double width, double height) : inner(make<Container>()), window{0, 0, width, height} {
    addChild(inner);
    setClip(window);
    listen("touch", this, &ScrollContainer::onTouch);
}

void ScrollContainer::setSize(double width, double height) {
    window = {0, 0, width, height};
    setClip(window);
    measure();
}

void ScrollContainer::setWidth(double width) { setSize(ownLength(width, scaleX()), window.height); }
void ScrollContainer::setHeight(double height) { setSize(window.width, ownLength(height, scaleY())); }

double ScrollContainer::maxScrollPosition() const { return std::max(0.0, inner->ownBounds().bottom() - window.height); }

void ScrollContainer::scrollTo(double position, double seconds) {
    stopGliding();
    const double target = std::clamp(position, 0.0, maxScrollPosition());
    if (seconds <= 0) {
        moveTo(target);
        return;
    }
    glideFrom = scrollPosition();
    glideTo = target;
    glideSeconds = seconds;
    glided = 0;
    listen(FrameEvent::kType, this, &ScrollContainer::onFrame);
}

void ScrollContainer::measure() {
    if (scrollPosition() > maxScrollPosition())
        scrollTo(maxScrollPosition());
}

void ScrollContainer::onFrame(FrameEvent& event) {
    if (glideSeconds > 0)
        glide(event.seconds);
    if (bar)
        fadeBar(event.seconds);
    if (glideSeconds == 0 && !(bar && bar->visible()))
        unlisten(FrameEvent::kType, this, &ScrollContainer::onFrame);
}

void ScrollContainer::glide(double seconds) {
    glided += seconds;
    const double part = std::min(glided / glideSeconds, 1.0);
    moveTo(std::lerp(glideFrom, glideTo, Ease::quadOut(part)));
    if (part == 1)
        stopGliding();
}

void ScrollContainer::moveTo(double position) {
    if (position == scrollPosition())
        return;
    inner->setY(-position);
    if (bar)
        showBar();
}

void ScrollContainer::setBar(const Ref<DisplayObject>& picture) {
    if (bar)
        bar->removeFromParent(true);
    bar = picture;
    bar->setTouchable(false);
    bar->setVisible(false);
    addChild(bar);
}

void ScrollContainer::showBar() {
    const double last = maxScrollPosition();
    if (last <= 0)
        return;
    bar->setHeight(std::max(kShortestBar, window.height * window.height / (window.height + last)));
    bar->setPosition(window.width - bar->width() - kBarMargin, scrollPosition() / last * (window.height - bar->height()));
    bar->setVisible(true);
    barRests = 0;
    listen(FrameEvent::kType, this, &ScrollContainer::onFrame);
}

void ScrollContainer::fadeBar(double seconds) {
    barRests += seconds;
    const double alpha = 1 - (barRests - kBarStays) / kBarFades;
    bar->setAlpha(std::clamp(alpha, 0.0, 1.0));
    bar->setVisible(alpha > 0);
}

// Rows outside the window are hidden while the others are drawn.
void ScrollContainer::draw(Canvas& canvas, const DrawState& state) {
    std::vector<Ref<DisplayObject>> outside;
    collectOutside(*inner, outside);
    for (const auto& row : outside)
        row->setVisible(false);
    Container::draw(canvas, state);
    for (const auto& row : outside)
        row->setVisible(true);
}

void ScrollContainer::collectOutside(const Container& rows, std::vector<Ref<DisplayObject>>& outside) const {
    for (int i = 0; i < rows.childCount(); ++i) {
        const Ref<DisplayObject> row = rows.childAt(i);
        const Rectangle place = row->boundsIn(this);
        if (place.bottom() < -kSurroundings || place.y > window.height + kSurroundings) {
            if (row->visible())
                outside.push_back(row);
        } else if (const auto group = as<Container>(row); group && place.height > window.height) {
            collectOutside(*group, outside);
        }
    }
}

DisplayObject* ScrollContainer::hitTest(Point point) {
    if (DisplayObject* const hit = Container::hitTest(point))
        return hit;
    return window.contains(point) ? this : nullptr;
}

void ScrollContainer::onTouch(TouchEvent& event) {
    const Touch* const touch = event.touchOn(*this);
    if (!touch) {
        held = false;
        return;
    }
    switch (touch->phase) {
    case TouchPhase::began:
        stopGliding();
        held = true;
        drags = false;
        heldAt = touch->global;
        speed = 0;
        lastMove = touch->time;
        break;
    case TouchPhase::moved: drag(*touch); break;
    case TouchPhase::ended: letGo(touch->time); break;
    default: break;
    }
}

void ScrollContainer::drag(const Touch& touch) {
    const double by = touch.movement(*this).y, last = maxScrollPosition();
    moveTo(std::clamp(scrollPosition() - by, 0.0, last));
    if (!drags && last > 0 && std::abs(touch.global.y - heldAt.y) >= kDragBegins) {
        drags = true;
        if (Stage* const top = stage())
            TouchTracker::of(top->layer()).claim(touch.id, *this);
    }
    speed = by / std::max(touch.time - lastMove, 1.0);
    lastMove = touch.time;
}

// The content goes on as fast as the finger did and slows down until it rests.
void ScrollContainer::letGo(double time) {
    if (!std::exchange(held, false) || time - lastMove > kRestMilliseconds)
        return;
    const double way = -speed * 1000 * kThrowSeconds / 2;
    if (std::abs(way) < kLeastThrow)
        return;
    const double from = scrollPosition(), to = std::clamp(from + way, 0.0, maxScrollPosition());
    scrollTo(to, kThrowSeconds * (to - from) / way);
}

} // namespace olvara
