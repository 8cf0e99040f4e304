#include "core/ui/Screen.h"

#include "core/events/ScreenEvent.h"

namespace olvara {

void Screen::show(const Value& newInitObj) {
    shown = true;
    initObj = newInitObj;
}

void Screen::hide() { shown = false; }

void Screen::close() { dispatch(make<ScreenEvent>(ScreenEvent::POP_SCREEN, Value(), true)); }

} // namespace olvara
