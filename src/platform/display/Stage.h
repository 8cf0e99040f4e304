#pragma once

#include "platform/display/Container.h"

#include <vector>

namespace olvara {

class Layer;
class TextInput;

// The top of a display tree, as large as the layer's logical picture. Hears every touch. Sends "resize" when its size
// changes, and "enterFrame" (FrameEvent) to every object on it that listens.
class Stage : public Container {
public:
    Stage(Layer& layer, double width, double height);

    Layer& layer() const { return owner; }
    double stageWidth() const { return size.width; }
    double stageHeight() const { return size.height; }
    void setStageSize(double width, double height);

    Rectangle ownBounds() const override { return size; }
    DisplayObject* hitTest(Point point) override; // itself where nothing else is hit

    void tellFramesTo(DisplayObject& listener); // from now on, while it is on this stage and listens
    void enterFrame(double seconds);            // from the layer

    // The text input that takes written letters, or nullptr. A touch that begins elsewhere takes the focus from it.
    TextInput* keyFocus() const;
    void setKeyFocus(TextInput* input);

private:
    void onTouch(class TouchEvent& event);

    Layer& owner;
    Rectangle size;
    std::vector<Weak<DisplayObject>> frameListeners;
    Weak<TextInput> focus;
};

// Tells an object on a stage that its layer is about to draw a frame.
class FrameEvent : public Event {
public:
    static constexpr std::string_view kType = "enterFrame";
    explicit FrameEvent(double seconds) : Event(std::string(kType)), seconds(seconds) {}
    const double seconds; // since the one before
};

} // namespace olvara
