#pragma once

#include "platform/value/Record.h"

#include <string>

namespace olvara {

class EventDispatcher;

// Something that happened, told to whoever listens. Subclasses add typed fields; listeners of one event share the
// object, so what one writes, later ones read. A finished event can be kept and dispatched again.
class Event : public Record {
public:
    explicit Event(std::string type, bool bubbles = false) : type(std::move(type)), bubbles(bubbles) {}

    const std::string type;
    const bool bubbles;

    EventDispatcher* target() const { return targetObject; }
    EventDispatcher* currentTarget() const { return currentObject; }

    // No further object on the way up hears the event; the other listeners of the present one still do.
    void stopPropagation() { stopped = true; }

    const FieldTable& fields() const override;

private:
    friend class EventDispatcher;
    EventDispatcher* targetObject = nullptr;
    EventDispatcher* currentObject = nullptr;
    bool stopped = false;
};

// An event that carries loose data, for what needs no class of its own.
class DataEvent : public Event {
public:
    DataEvent(std::string type, Value data, bool bubbles = false) : Event(std::move(type), bubbles), data(std::move(data)) {}

    Value data;

    const FieldTable& fields() const override;
};

} // namespace olvara
