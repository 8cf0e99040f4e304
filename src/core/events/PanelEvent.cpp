#include "core/events/PanelEvent.h"

namespace olvara {

const FieldTable& PanelEvent::fields() const {
    static const FieldTable table = Event::fields().with({field("panel", &PanelEvent::panel)});
    return table;
}

} // namespace olvara
