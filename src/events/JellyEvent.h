#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// The board asks for a change of the covers that lie under its pieces.
class JellyEvent : public GenericEvent {
public:
    static constexpr const char* CLEAR_JELLY = "clearJelly"; // one layer comes off, or a jelly grows where they are spread
    static constexpr const char* ADD_JELLY = "addJelly";

    explicit JellyEvent(std::string type, const Value& data = {}) : GenericEvent(std::move(type)) { copyFrom(data); }

    int row = 0;
    int column = 0;
    std::string jellyType; // "waterSpot"

    const FieldTable& fields() const override;
};

} // namespace olvara
