#include "events/ProfileEvent.h"

namespace olvara {

const FieldTable& ProfileEvent::fields() const {
    static const FieldTable table = Event::fields().with({field("cooldown", &ProfileEvent::cooldown)});
    return table;
}

} // namespace olvara
