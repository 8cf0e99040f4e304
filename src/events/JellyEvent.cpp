#include "events/JellyEvent.h"

namespace olvara {

const FieldTable& JellyEvent::fields() const {
    static const FieldTable table(Event::fields(), {field("row", &JellyEvent::row), field("column", &JellyEvent::column),
                                                    field("jellyType", &JellyEvent::jellyType)});
    return table;
}

} // namespace olvara
