#pragma once

#include "platform/display/Container.h"

namespace olvara {

// A window onto content that is taller than it: drag and throw with a soft end, no elastic edge. Children lie in the
// inner object that moves; its y tells taps from drags.
class ScrollContainer : public Container {
public:
    ScrollContainer(double width, double height);

    Container& content() const { return *inner; }
    void addItem(const Ref<DisplayObject>& child) { inner->addChild(child); }
    void setSize(double width, double height);

    double scrollPosition() const;    // 0 at the top
    double maxScrollPosition() const; // 0 while everything fits
    void scrollTo(double position, double seconds = 0);
    void measure(); // after the content changed
    bool dragging() const;

    Rectangle ownBounds() const override;
    DisplayObject* hitTest(Point point) override;

private:
    void onTouch(class TouchEvent& event);
    void onFrame(class FrameEvent& event);

    Ref<Container> inner;
    double windowWidth, windowHeight, contentHeight = 0, speed = 0, target = 0, glideSeconds = 0;
    bool held = false, gliding = false;
};

} // namespace olvara
