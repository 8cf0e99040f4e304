#pragma once

#include "platform/base/Geometry.h"
#include "platform/event/EventDispatcher.h"
#include "platform/graphics/Picture.h"

namespace olvara {

// A key, the wheel or the window's own frame, sent by the native stage: "keyDown", "textInput", "wheel",
// "mouseDown" (at the pointer), "enterFrame" (on every turn, on every screen), "resize".
class NativeEvent : public Event {
public:
    NativeEvent(std::string type, int key = 0, double wheel = 0, std::string text = {})
        : Event(std::move(type)), key(key), wheel(wheel), text(std::move(text)) {}
    int key;     // 8 delete, 13 enter, 27 escape, 46 delete forward
    double wheel; // lines, up is positive
    std::string text;
    const FieldTable& fields() const override;
};

// The window itself, beneath and above everything drawn on the graphics card. Parts of the program also use it to tell
// each other of the start and end of the application ("startApp", "exitApp").
class NativeStage : public EventDispatcher {
public:
    int width = 0, height = 0;             // pixels
    int fullWidth = 0, fullHeight = 0;     // of the whole screen
    Point pointer;                         // pixels, at any time

    // A picture above everything else, in pixels; nothing takes it away.
    void cover(Ref<Picture> picture, Rectangle place);
    const Ref<Picture>& coverPicture() const { return covering; }
    const Rectangle& coverPlace() const { return coveringPlace; }

    // Text over the picture for developers, at most 20 lines; empty takes it away.
    void showLog(std::string lines) { log = std::move(lines); }
    const std::string& shownLog() const { return log; }

    void setHandCursor(bool hand) { handCursor = hand; }
    void setPointerHidden(bool hidden) { pointerHidden = hidden; }
    bool handCursor = false, pointerHidden = false;

private:
    Ref<Picture> covering;
    Rectangle coveringPlace;
    std::string log;
};

} // namespace olvara
