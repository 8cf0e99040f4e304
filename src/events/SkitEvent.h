#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// Asks a fish of the scene to say something.
class SkitEvent : public GenericEvent {
public:
    static constexpr const char* SHOW_SKIT = "showSkit";

    // What about.
    static constexpr const char* WELCOME = "welcome";
    static constexpr const char* GENERAL = "general";
    static constexpr const char* LEVEL_COMPLETE = "levelComplete";
    static constexpr const char* LEVEL_FAILED = "levelFailed";
    static constexpr const char* HUNGRY = "hungry";
    static constexpr const char* FED = "fed";
    static constexpr const char* OLVARA_DIRTY = "dirty";
    static constexpr const char* OLVARA_CLEANED = "cleaned";

    explicit SkitEvent(std::string type, const Value& data = {}) : GenericEvent(std::move(type)) { copyFrom(data); }

    std::string skit;

    const FieldTable& fields() const override {
        static const FieldTable table = Event::fields().with({field("skit", &SkitEvent::skit)});
        return table;
    }
};

} // namespace olvara
