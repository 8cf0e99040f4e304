#pragma once

#include "platform/base/Counted.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace olvara {

// Calls that wait for a later frame of a layer.
class FrameCalls {
public:
    void next(const Counted* owner, std::string_view name, std::function<void()> call); // once for each owner and name
    void after(int frames, std::function<void()> call);

    void beginFrame(); // runs what is due
    int frames() const { return begun; }

private:
    struct Waiting {
        int frame;
        bool hasOwner;
        Weak<Counted> owner;
        std::string name;
        std::function<void()> call;
    };
    std::vector<Waiting> waiting;
    int begun = 0;
};

} // namespace olvara
