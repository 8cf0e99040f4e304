#include "tests/soak/Pressing.h"

#include "controller/Context.h"
#include "core/managers/PopUpManager.h"
#include "core/ui/Button.h"

#include <cmath>

namespace olvara::soak {

namespace {

constexpr double kMoved = 10; // units

Ref<DisplayObject> touchedWith(DisplayObject& part) {
    DisplayObject* thing = &part;
    while (!thing->hasListener("touch") && thing->parent())
        thing = thing->parent();
    return Ref(thing);
}

Ref<ScrollContainer> listAround(const DisplayObject& thing) {
    for (Container* around = thing.parent(); around; around = around->parent())
        if (auto* const list = dynamic_cast<ScrollContainer*>(around); list && list->maxScrollPosition() > 0)
            return Ref(list);
    return nullptr;
}

} // namespace

Pressing::Pressing(DisplayObject& meant)
    : thing(touchedWith(meant)), isButton(as<Button>(thing)), list(listAround(*thing)), position(list ? list->scrollPosition() : 0) {
    thing->listen(isButton ? "triggered" : "touch", this, [this](Event&) { isHeard = true; });
}

bool Pressing::isDone() const {
    const auto explanation = Context::popUpManager().getToolTip(thing);
    const bool hasMovedList = !isButton && list && std::abs(list->scrollPosition() - position) >= kMoved;
    return thing->disposed() || (isHeard && !hasMovedList) || (explanation && explanation->parent());
}

} // namespace olvara::soak
