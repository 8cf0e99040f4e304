#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// Asks the underwater scene to take touches in another way: InputStateNames has them all.
class OlvaraInputEvent : public GenericEvent {
public:
    static constexpr const char* CHANGE_STATE = "changeState";

    explicit OlvaraInputEvent(std::string type, const Value& data = {}) : GenericEvent(std::move(type)) { copyFrom(data); }

    std::string state;

    const FieldTable& fields() const override {
        static const FieldTable table = Event::fields().with({field("state", &OlvaraInputEvent::state)});
        return table;
    }
};

} // namespace olvara
