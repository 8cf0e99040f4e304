#pragma once

#include "platform/event/Errors.h"

#include <functional>
#include <utility>
#include <vector>

namespace olvara {

// Answers of stand-in services, given in a later turn than their question, in the order of the questions.
class Answers {
public:
    void later(std::function<void()> answer) { waiting.push_back(std::move(answer)); }
    void deliver() {
        for (const auto& answer : std::exchange(waiting, {}))
            runGuarded(answer);
    }

private:
    std::vector<std::function<void()>> waiting;
};

} // namespace olvara
