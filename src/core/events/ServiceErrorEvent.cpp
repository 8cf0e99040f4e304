#include "core/events/ServiceErrorEvent.h"

namespace olvara {

const FieldTable& ServiceErrorEvent::fields() const {
    static const FieldTable table = Event::fields().with({field("error", &ServiceErrorEvent::error)});
    return table;
}

} // namespace olvara
