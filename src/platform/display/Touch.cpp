#include "platform/display/Touch.h"

#include "platform/display/Container.h"

#include <algorithm>

namespace olvara {

bool Touch::isOn(const DisplayObject& object) const {
    if (std::ranges::any_of(path, [&](const auto& above) { return above == &object; }))
        return true;
    // A touch made by hand has a target only.
    const DisplayObject* above = path.empty() ? target.get() : nullptr;
    while (above && above != &object)
        above = above->parent();
    return above != nullptr;
}

const Touch* TouchEvent::touchOn(const DisplayObject& object) const {
    const Touch* found = nullptr;
    for (const Touch& touch : touches)
        if (touch.isOn(object) && (!found || touch.phase != TouchPhase::stationary))
            found = &touch;
    return found;
}

const Touch* TouchEvent::touchOn(const DisplayObject& object, TouchPhase phase) const {
    const auto isMeant = [&](const Touch& touch) { return touch.phase == phase && touch.isOn(object); };
    const auto found = std::ranges::find_if(touches, isMeant);
    return found == touches.end() ? nullptr : &*found;
}

std::vector<const Touch*> TouchEvent::touchesOn(const DisplayObject& object) const {
    std::vector<const Touch*> found;
    for (const Touch& touch : touches)
        if (touch.isOn(object))
            found.push_back(&touch);
    return found;
}

} // namespace olvara
