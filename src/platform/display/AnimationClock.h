#pragma once

#include "platform/display/DisplayObject.h"

#include <functional>
#include <memory>
#include <vector>

namespace olvara {

// Moves the things of a layer that have a time of their own. Disposed display objects fall off it.
class AnimationClock {
public:
    void add(Ref<EventDispatcher> object, std::function<void(double seconds)> advance);
    void remove(const EventDispatcher* object);
    bool has(const EventDispatcher* object) const;
    void advance(double seconds);

private:
    struct Animated {
        Ref<EventDispatcher> object; // nothing: removed
        std::function<void(double)> advance;
    };
    void tidy();

    std::vector<std::unique_ptr<Animated>> all;
    bool runs = false;
};

} // namespace olvara
