#include "platform/event/Errors.h"

#include "platform/base/ClassName.h"
#include "platform/base/Log.h"

#include <exception>
#include <utility>

namespace olvara {

namespace {

ErrorHook errorHook;

// The dispatches that one error has ended on its way up.
struct Stack {
    std::exception_ptr error; // whose it is: another error may have been caught before it got here
    std::string lines;
};
Stack stack;

void report(const std::string& name, const std::string& text) {
    const Stack ended = std::exchange(stack, {});
    const UncaughtError error{name, text, ended.error == std::current_exception() ? ended.lines : std::string()};
    if (errorHook)
        errorHook(error);
    else
        logLine(name + ": " + text + (error.stack.empty() ? "" : "\n" + error.stack));
}

} // namespace

void setErrorHook(ErrorHook hook) { errorHook = std::move(hook); }

void runGuarded(const std::function<void()>& callback) {
    try {
        callback();
    } catch (const std::exception& error) {
        report(className(typeid(error)), error.what());
    } catch (...) {
        report("unknown", "something that is no error was thrown");
    }
}

void addToErrorStack(const std::string& line) {
    const std::exception_ptr error = std::current_exception();
    if (stack.error != error)
        stack = {error, {}};
    stack.lines += (stack.lines.empty() ? "" : "\n") + line;
}

} // namespace olvara
