#include "view/components/TapOrHold.h"

#include "core/Runtime.h"
#include "platform/display/Touch.h"

#include <utility>

namespace olvara {

namespace {

struct Press : Counted {
    double since = 0; // milliseconds
    Timers::Id rest = 0;
};

Timers& timers() { return Runtime::application().timers(); }

} // namespace

void TapOrHold::assignTo(Button& button) const {
    button.rawTouch = [press = make<Press>(), does = *this](const TouchEvent& event, Button& pressed) {
        const Touch* const touch = event.touchOn(pressed);
        if (touch && touch->phase == TouchPhase::began) {
            press->since = timers().time().milliseconds();
            timers().cancel(press->rest);
            press->rest = timers().after(kHoldTime, &pressed, does.hold);
            return;
        }
        if (touch && touch->phase != TouchPhase::ended)
            return;
        timers().cancel(std::exchange(press->rest, 0));
        does.leave();
        if (touch && pressed.isEnabled() && timers().time().milliseconds() - press->since < kHoldTime)
            does.tap();
    };
}

} // namespace olvara
