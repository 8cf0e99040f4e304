#include "platform/display/AnimationClock.h"

#include "platform/event/Errors.h"

#include <algorithm>

namespace olvara {

void AnimationClock::add(Ref<EventDispatcher> object, std::function<void(double seconds)> advance) {
    if (!object)
        return;
    remove(object.get());
    all.push_back(std::make_unique<Animated>(Animated{std::move(object), std::move(advance)}));
}

void AnimationClock::remove(const EventDispatcher* object) {
    for (const auto& one : all)
        if (one->object == object)
            one->object = nullptr;
    tidy();
}

bool AnimationClock::has(const EventDispatcher* object) const {
    return object && std::ranges::any_of(all, [&](const auto& one) { return one->object == object; });
}

void AnimationClock::advance(double seconds) {
    runs = true;
    const std::size_t already = all.size(); // later ones wait for the next frame
    for (std::size_t i = 0; i < already; ++i) {
        Animated& one = *all[i];
        const Ref<EventDispatcher> object = one.object;
        const auto* shown = dynamic_cast<const DisplayObject*>(object.get());
        if (shown && shown->disposed())
            one.object = nullptr;
        else if (object)
            runGuarded([&one, seconds] { one.advance(seconds); });
    }
    runs = false;
    tidy();
}

// Removed ones keep their place while the clock runs, since one of them may be the caller.
void AnimationClock::tidy() {
    if (!runs)
        std::erase_if(all, [](const auto& one) { return !one->object; });
}

} // namespace olvara
