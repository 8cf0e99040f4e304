#include "olvara/controller/input/OlvaraInputController.h"

#include "controller/Context.h"
#include "core/Runtime.h"
#include "core/managers/PopUpManager.h"
#include "events/OlvaraEvent.h"
#include "events/OlvaraInputEvent.h"
#include "olvara/controller/input/states/FeedingState.h"
#include "olvara/controller/input/states/SellingState.h"

namespace olvara {

namespace {

constexpr double kUntilInactive = 100; // milliseconds after a panel was made

using Names = InputStateNames;

} // namespace

OlvaraInputController::OlvaraInputController(const Ref<FishController>& fish)
    : states{{Names::INACTIVE, make<IOlvaraInputState>(Names::DECORATION_DRAGGING)},
             {Names::EDITING, make<IOlvaraInputState>(Names::EDITING)},
             {Names::WAITING, make<IOlvaraInputState>(Names::WAITING)},
             {Names::CLEANING_OLVARA, make<IOlvaraInputState>(Names::CLEANING_OLVARA)},
             {Names::FEEDING_FISH, make<FeedingState>(fish)},
             {Names::SELLING_FISH, make<SellingState>(fish)}} {
    setState(Names::WAITING);
    EventDispatcher& bus = Context::dispatcher();
    bus.listen(OlvaraInputEvent::CHANGE_STATE, this, &OlvaraInputController::onChangeState);
    bus.listen("onPanelCreate", this, &OlvaraInputController::onPanelCreate);
    bus.listen("onPanelClose", this, &OlvaraInputController::onPanelClose);
}

void OlvaraInputController::setState(const std::string& key) {
    const auto next = states.find(key);
    if (next == states.end() || (current && current->name == key))
        return;
    if (current)
        current->exit();
    current = next->second;
    current->enter();
    send<OlvaraEvent>(OlvaraEvent::STATE_CHANGED, {{"state", key}});
}

void OlvaraInputController::onChangeState(OlvaraInputEvent& event) { setState(event.state); }

void OlvaraInputController::onPanelCreate() {
    Runtime::application().timers().after(kUntilInactive, this, [this] {
        if (Context::popUpManager().panelsNo() > 0) // it may have closed again
            setState(Names::INACTIVE);
    });
}

void OlvaraInputController::onPanelClose() {
    if (Context::popUpManager().panelsNo() == 0)
        setState(Names::WAITING);
}

} // namespace olvara
