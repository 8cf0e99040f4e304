#pragma once

#include "platform/application/Application.h"

namespace olvara {

// The application on which the core library and the game run. There is one at a time: the program's, or a test's.
class Runtime {
public:
    static Application& application() { return *current; }
    static bool exists() { return current != nullptr; }
    static void use(Application* application) { current = application; }

private:
    inline static Application* current = nullptr;
};

} // namespace olvara
