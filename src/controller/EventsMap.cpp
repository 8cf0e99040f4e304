#include "controller/EventsMap.h"

#include "controller/Context.h"
#include "core/Runtime.h"
#include "core/events/ScreenEvent.h"
#include "core/managers/PopUpManager.h"
#include "core/managers/ScreensManager.h"
#include "events/OlvaraEvent.h"
#include "platform/base/Log.h"
#include "view/GameApp.h"

#include <algorithm>
#include <map>
#include <stdexcept>
#include <vector>

namespace olvara {

namespace {

constexpr double kLevelEndDelay = 0.7;      // seconds
constexpr Point kUsualShift{6, 0};          // of panels; their shadows weigh on the left
constexpr Point kSendLivesShift{8, 0};
constexpr Point kSendLivesMargins{-10, -10}; // beyond the stage on every side

// Dialogs that keep their size on a phone.
constexpr std::string_view kNeverFitted[] = {
    OpenAlertEvent::LEVEL_GOAL_ALERT,       OpenAlertEvent::BONUS_PERIOD_ALERT,  OpenPanelEvent::REWARD_PANEL_EGL,
    OpenPanelEvent::LEVEL_END_PANEL_EGL,    OpenPanelEvent::LEVEL_START_PANEL_EGL, OpenPanelEvent::LEVEL_START_PANEL,
    OpenPanelEvent::LEVEL_END_PANEL,        OpenPanelEvent::LOCALES_PANEL,       OpenPanelEvent::PICTURE_PANEL,
};

// Names that open nothing.
constexpr std::string_view kWithoutClass[] = {
    OpenPanelEvent::PERMANENT_HELPER_PANEL, OpenPanelEvent::UNLOCK_PANEL,         OpenPanelEvent::CONFIRM_BUY_PANEL,
    OpenPanelEvent::TOURNAMENT_START_PANEL, OpenPanelEvent::TOURNAMENT_END_PANEL, OpenPanelEvent::TOURNAMENT_END_LEVEL_PANEL,
};

bool isIn(const auto& names, std::string_view name) { return std::ranges::find(names, name) != std::end(names); }

std::map<std::string, const PanelClass*, std::less<>>& dialogs() {
    static std::map<std::string, const PanelClass*, std::less<>> all;
    return all;
}

void open(const std::string& name, PanelOptions options) {
    const PanelClass* const type = EventsMap::dialog(name);
    if (!type) {
        if (!isIn(kWithoutClass, name))
            logLine("there is no \"" + name + "\" yet");
        return;
    }
    options.transition = PopUpManager::standardTransition();
    options.fitToScreen = Context::isMobile() && !isIn(kNeverFitted, name);
    if (const Ref<Panel> panel = Context::popUpManager().createPanel(*type, std::move(options)))
        panel->name = name;
}

} // namespace

EventsMap::EventsMap(EventDispatcher* bus) {
    if (!bus)
        throw std::invalid_argument("EventsManager: Invalid dispatcher");
    bus->listen(ScreenEvent::CHANGE_SCREEN, this, &EventsMap::onChangeScreen);
    bus->listen(ScreenEvent::POP_SCREEN, this, &EventsMap::onPopScreen);
    for (const char* name : OpenAlertEvent::ALL)
        bus->listen(name, this, &EventsMap::onOpenAlert);
    for (const char* name : OpenPanelEvent::ALL)
        if (std::string_view(name) != OpenPanelEvent::STORE_PURCHASE_PANEL) // the shop opens it itself
            bus->listen(name, this, &EventsMap::onOpenPanel);
    bus->listen("serviceCallRetryFailure", this, &EventsMap::onQueueGaveUp);
}

void EventsMap::addDialog(const std::string& name, const PanelClass& type) { dialogs()[name] = &type; }

const PanelClass* EventsMap::dialog(std::string_view name) {
    const auto found = dialogs().find(name);
    return found == dialogs().end() ? nullptr : found->second;
}

Ref<Event> EventsMap::makeRequest(const std::string& name, const Value& data) {
    if (isIn(OpenAlertEvent::ALL, name))
        return make<OpenAlertEvent>(name, data);
    if (isIn(OpenPanelEvent::ALL, name))
        return make<OpenPanelEvent>(name, data);
    return nullptr;
}

void EventsMap::onChangeScreen(ScreenEvent& event) {
    Context::root().showLoading([request = Ref<ScreenEvent>(&event)] {
        Context::screensManager().push(request->screenName, request->initObj, request->fading, request->delay);
    });
}

void EventsMap::onPopScreen(ScreenEvent& event) { Context::screensManager().pop(event.fading); }

void EventsMap::onOpenAlert(OpenAlertEvent& event) {
    if (event.type == OpenAlertEvent::MOVES_BLOW_ALERT && !isBoardInPlay())
        return;
    open(event.type, {.initObj = event.initObj, .offsets = event.offset, .centerOnScreen = event.centerOnScreen});
    send<OlvaraEvent>(OlvaraEvent::TAP_OUTSIDE);
}

void EventsMap::onOpenPanel(OpenPanelEvent& event) {
    if (event.type == OpenPanelEvent::LEVEL_END_PANEL) {
        send<OlvaraEvent>(OlvaraEvent::TAP_OUTSIDE);
        Runtime::application().tweens().delayedCall(kLevelEndDelay, [initObj = event.initObj, offset = event.offset] {
            open(OpenPanelEvent::LEVEL_END_PANEL, {.initObj = initObj, .offsets = offset});
        });
        return;
    }
    PanelOptions options{.initObj = event.initObj,
                         .offsets = event.offset.value_or(Point()) + kUsualShift,
                         .centerOnScreen = event.centerOnScreen,
                         .fromPool = event.fromPool};
    if (event.type == OpenPanelEvent::SEND_LIVES_PANEL) {
        options.offsets = kSendLivesShift;
        options.fitMargins = kSendLivesMargins;
    } else if (event.type == OpenPanelEvent::EDITOR_PANEL) {
        options.offsets = Point();
        options.lockBackground = false;
    }
    open(event.type, std::move(options));
    send<OlvaraEvent>(OlvaraEvent::TAP_OUTSIDE);
}

void EventsMap::onQueueGaveUp() {
    const Value what = Value::object({{"type", "simpleError"}, {"error", "alert_serverError_service"}});
    send<OpenAlertEvent>(OpenAlertEvent::SERVER_ERROR_ALERT, {{"initObj", what}});
}

} // namespace olvara
