#include "platform/event/Event.h"

namespace olvara {

const FieldTable& Event::fields() const {
    static const FieldTable table{};
    return table;
}

const FieldTable& DataEvent::fields() const {
    static const FieldTable table = Event::fields().with({field("data", &DataEvent::data)});
    return table;
}

} // namespace olvara
