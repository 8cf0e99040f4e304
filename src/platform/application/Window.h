#pragma once

#include "platform/application/Application.h"

namespace olvara {

// Brings what the system's window hears to an application: fingers, mouse, keys, size, lifecycle. Shows the pointer as the
// application wants it.
class Window {
public:
    explicit Window(Application& application) : application(application) {}

    void takeEvents();
    void showPointer();

private:
    Application& application;
    bool mouseIsDown = false;
    bool showsHand = false, hidesPointer = false;
};

} // namespace olvara
