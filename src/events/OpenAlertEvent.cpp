#include "events/OpenAlertEvent.h"

namespace olvara {

const FieldTable& OpenAlertEvent::fields() const {
    static const FieldTable table = Event::fields().with({
        field("initObj", &OpenAlertEvent::initObj),
        field("offset", &OpenAlertEvent::offset),
        field("centerOnScreen", &OpenAlertEvent::centerOnScreen),
    });
    return table;
}

} // namespace olvara
