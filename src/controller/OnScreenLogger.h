#pragma once

#include "platform/value/Value.h"

#include <deque>
#include <string>
#include <vector>

namespace olvara {

// Lines for developers over everything else on the screen. Errors that nobody caught switch it on.
class OnScreenLogger {
public:
    inline static bool enabled = false;

    static void log(const std::vector<Value>& values);

private:
    static constexpr std::size_t kMostLines = 20;
    inline static std::deque<std::string> lines;
};

} // namespace olvara
