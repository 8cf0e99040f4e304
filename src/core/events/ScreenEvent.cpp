#include "core/events/ScreenEvent.h"

namespace olvara {

const FieldTable& ScreenEvent::fields() const {
    static const FieldTable table = Event::fields().with({
        field("initObj", &ScreenEvent::initObj),
        field("screenName", &ScreenEvent::screenName),
        field("fading", &ScreenEvent::fading),
        field("delay", &ScreenEvent::delay),
        field("screen", &ScreenEvent::screen),
        field("vBoundsCode", &ScreenEvent::vBoundsCode),
        field("hBoundsCode", &ScreenEvent::hBoundsCode),
    });
    return table;
}

} // namespace olvara
