#pragma once

#include "platform/display/Touch.h"

struct SDL_KeyboardEvent;
struct SDL_MouseButtonEvent;
struct SDL_MouseMotionEvent;
struct SDL_TouchFingerEvent;
struct SDL_WindowEvent;

namespace olvara {

class Application;

// Brings what the system's window hears to an application: fingers, mouse, keys, size, lifecycle. Shows the pointer as the
// application wants it.
class Window {
public:
    explicit Window(Application& application) : application(application) {}

    void takeEvents();
    void showPointer();

private:
    void takeKey(const SDL_KeyboardEvent& event);
    void takeButton(const SDL_MouseButtonEvent& event);
    void takeMove(const SDL_MouseMotionEvent& event);
    void takeFinger(const SDL_TouchFingerEvent& event, TouchPhase phase);
    void takeChange(const SDL_WindowEvent& event);

    Application& application;
    bool mouseIsDown = false;
    bool showsHand = false, hidesPointer = false;
};

} // namespace olvara
