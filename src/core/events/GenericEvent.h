#pragma once

#include "platform/event/Event.h"

namespace olvara {

// Base of the application's events. A subclass declares its types as constants and its payload as fields; the entries of
// the data land on the fields of the same name:
//
//     class LifeEvent : public GenericEvent {
//     public:
//         explicit LifeEvent(std::string type, const Value& data = {}) : GenericEvent(std::move(type)) { copyFrom(data); }
class GenericEvent : public Event {
public:
    explicit GenericEvent(std::string type, bool bubbles = false) : Event(std::move(type), bubbles) {}

    // A request, not news: if nobody listens, that is worth a line in the log.
    virtual bool wantsAnswer() const { return false; }
};

} // namespace olvara
