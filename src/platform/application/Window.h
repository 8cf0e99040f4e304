#pragma once

#include "platform/application/Application.h"

namespace olvara {

// Brings what the system's window hears to an application: fingers, mouse, keys, size, lifecycle.
class Window {
public:
    explicit Window(Application& application) : application(application) {}

    void takeEvents();

private:
    Application& application;
    bool mouseIsDown = false;
};

} // namespace olvara
