#pragma once

#include <functional>
#include <string>

namespace olvara {

// An error thrown by a callback. It ends the callback and the dispatches around it; the main loop goes on.
struct UncaughtError {
    std::string name;  // its class
    std::string text;
    std::string stack; // the events whose listeners it ended, the innermost first, one a line; empty outside of dispatches
};

// Who hears of uncaught errors; without a hook they go to the log.
using ErrorHook = std::function<void(const UncaughtError& error)>;
void setErrorHook(ErrorHook hook);

// Runs a callback on behalf of the main loop: a timer, a tween's end, an answer. What it throws goes to the error hook.
void runGuarded(const std::function<void()>& callback);

// Notes a dispatch that the error being handled has ended, for its stack.
void addToErrorStack(const std::string& line);

} // namespace olvara
