#pragma once

#include "platform/display/Container.h"
#include "platform/time/Ease.h"

namespace olvara {

// A view that fills the stage. The screens manager shows one at a time. A screen builds its children on its first show, once
// its pictures are loaded, and lifts the loading curtain when it is ready.
class Screen : public Container {
public:
    inline static double SCREEN_FADE_TIME = 0.3; // seconds
    inline static Ease SCREEN_FADE_EASING = Ease::linear;

    virtual void show(const Value& newInitObj = {});
    virtual void hide();
    void close(); // asks to go back to the screen before

protected:
    Value initObj;        // of the last show
    bool created = false; // are the children built?
    bool shown = false;
};

} // namespace olvara
