#pragma once

#include "platform/display/DisplayObject.h"
#include "platform/event/Event.h"

#include <vector>

namespace olvara {

enum class TouchPhase { hover, began, moved, stationary, ended };

// One finger, or the mouse. It belongs to the object that lay topmost under it when it began, until it ends.
struct Touch {
    int id = 0;
    TouchPhase phase = TouchPhase::began;
    Point global;   // on the stage
    Point previous; // a frame before
    double time = 0; // milliseconds
    Ref<DisplayObject> target{};
    std::vector<Ref<EventDispatcher>> path{}; // the target and all above it when the touch began

    Point in(const DisplayObject& space) const { return space.globalToLocal(global); }
    Point previousIn(const DisplayObject& space) const { return space.globalToLocal(previous); }
    Point movement(const DisplayObject& space) const { return in(space)-previousIn(space); }
    bool isOn(const DisplayObject& object) const; // on it or on a descendant
};

// Sent as "touch" to each object on a touch's path, once a frame, with all current touches. An object that the pointer
// has left, or whose touch the system took away, hears one event without a touch of its own.
class TouchEvent : public Event {
public:
    explicit TouchEvent(std::vector<Touch> touches) : Event("touch", true), touches(std::move(touches)) {}

    const std::vector<Touch> touches;

    // A touch of the object or a descendant; nullptr for none. A thumb may rest there while another finger plays, so it is the last one
    // with news, or the first in the phase that is given.
    const Touch* touchOn(const DisplayObject& object) const;
    const Touch* touchOn(const DisplayObject& object, TouchPhase phase) const;
    std::vector<const Touch*> touchesOn(const DisplayObject& object) const;
};

} // namespace olvara
