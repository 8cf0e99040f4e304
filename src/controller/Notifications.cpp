#include "controller/Notifications.h"

#include "controller/Account.h"
#include "controller/Context.h"
#include "controller/SetupMap.h"
#include "core/Runtime.h"
#include "core/utils/DisplayUtil.h"
#include "platform/base/Log.h"
#include "platform/services/Services.h"

#include <functional>

namespace olvara {

namespace {

constexpr const char* kAuthorised = "authorised";
constexpr const char* kUndecided = "undecided";

NotificationService& service() { return Runtime::application().services().notifications(); }

Value channel(const char* id, const char* name) { return Value::object({{"id", id}, {"name", name}, {"showsWhileActive", true}}); }

bool isSupported() {
    const bool supported = Context::isMobile() && service().supported();
    if (!supported)
        logLine("notifications are not supported");
    return supported;
}

// A player who said no is asked again in a first run only, and by one of the two services at most.
void checkPermission(const std::function<void()>& onAuthorised) {
    const std::string permission = service().permission();
    if (permission == kAuthorised) {
        onAuthorised();
        return;
    }
    if (permission != kUndecided && (!SetupMap::FIRST_RUN || SetupMap::ASKED_FOR_NOTIFY))
        return;
    SetupMap::ASKED_FOR_NOTIFY = true;
    service().askPermission([onAuthorised](const std::string& answer) {
        if (answer == kAuthorised)
            onAuthorised();
    });
}

} // namespace

void InitLocalNotifications::Execute() {
    if (!isSupported())
        return;
    service().setUpChannel(channel("gameLocal", "Game reminders"));
    checkPermission([] {});
}

void InitPushNotifications::Execute() {
    if (!isSupported())
        return;
    const Value settings = Value::object({{"provider", "pushProvider"}, {"appId", Context::config()["PUSH_APP_ID"]}});
    service().setUpChannel(channel("gamePush", "Game news"));
    checkPermission([settings] { service().registerPush(settings); });
    service().setTag("isBuyer", SetupMap::IS_BUYER ? "true" : "false");
    service().setTag("maxLevel", std::to_string(Context::account().maxCompletedLevel()));
    service().setTag("platform", DisplayUtil::getPlatform());
}

} // namespace olvara
