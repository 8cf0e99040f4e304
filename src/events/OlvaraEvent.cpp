#include "events/OlvaraEvent.h"

namespace olvara {

const FieldTable& OlvaraEvent::fields() const {
    static const FieldTable table = Event::fields().with({
        field("olvara", &OlvaraEvent::olvara),
        field("olvaraItem", &OlvaraEvent::olvaraItem),
        field("decoration", &OlvaraEvent::decoration),
        field("olvaraId", &OlvaraEvent::olvaraId),
        field("fish", &OlvaraEvent::fish),
        field("storeFish", &OlvaraEvent::storeFish),
        field("state", &OlvaraEvent::state),
        field("chests", &OlvaraEvent::chests),
        field("itemName", &OlvaraEvent::itemName),
        field("time", &OlvaraEvent::time),
        field("xp", &OlvaraEvent::xp),
    });
    return table;
}

} // namespace olvara
