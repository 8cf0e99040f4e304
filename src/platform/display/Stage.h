#pragma once

#include "platform/display/Container.h"
#include "platform/display/Touch.h"

namespace olvara {

class Layer;

// The top of a display tree, as large as the layer's logical picture. Hears every touch. Sends "resize" when its size
// changes, and "enterFrame" (FrameEvent) to every object on it that listens.
class Stage : public Container {
public:
    Stage(Layer& layer, double width, double height);

    Layer& layer() const { return owner; }
    double stageWidth() const { return size.width; }
    double stageHeight() const { return size.height; }
    void setStageSize(double width, double height);

    Rectangle ownBounds() const override;
    DisplayObject* hitTest(Point point) override; // itself where nothing else is hit

private:
    Layer& owner;
    Rectangle size;
};

// Tells an object on a stage that its layer is about to draw a frame.
class FrameEvent : public Event {
public:
    explicit FrameEvent(double seconds) : Event("enterFrame"), seconds(seconds) {}
    const double seconds; // since the one before
};

} // namespace olvara
