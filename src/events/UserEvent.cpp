#include "events/UserEvent.h"

namespace olvara {

const FieldTable& UserEvent::fields() const {
    static const FieldTable table = Event::fields().with({field("user", &UserEvent::user), field("time", &UserEvent::time)});
    return table;
}

} // namespace olvara
