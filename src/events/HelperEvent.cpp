#include "events/HelperEvent.h"

namespace olvara {

const FieldTable& HelperEvent::fields() const {
    static const FieldTable table = Event::fields().with({
        field("helper", &HelperEvent::helper),
        field("dragonColumn", &HelperEvent::dragonColumn),
        field("submarineRow", &HelperEvent::submarineRow),
        field("helperGem", &HelperEvent::helperGem),
    });
    return table;
}

} // namespace olvara
