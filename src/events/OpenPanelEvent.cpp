#include "events/OpenPanelEvent.h"

namespace olvara {

const FieldTable& OpenPanelEvent::fields() const {
    static const FieldTable table = Event::fields().with({
        field("initObj", &OpenPanelEvent::initObj),
        field("offset", &OpenPanelEvent::offset),
        field("centerOnScreen", &OpenPanelEvent::centerOnScreen),
        field("pos", &OpenPanelEvent::pos),
        field("fromPool", &OpenPanelEvent::fromPool),
    });
    return table;
}

} // namespace olvara
