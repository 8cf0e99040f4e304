#include "events/MapEvent.h"

namespace olvara {

const FieldTable& MapEvent::fields() const {
    static const FieldTable table = Event::fields().with({
        field("instantFlatten", &MapEvent::instantFlatten),
        field("levelPoint", &MapEvent::levelPoint),
        field("levelNo", &MapEvent::levelNo),
    });
    return table;
}

} // namespace olvara
