#include "controller/UpdateNotice.h"

#include "controller/Context.h"
#include "controller/SetupMap.h"
#include "core/utils/StringUtil.h"
#include "events/OpenAlertEvent.h"

namespace olvara {

namespace {

bool isNewer(const std::string& version) { return !version.empty() && StringUtil::compareVersions(version, SetupMap::VERSION) > 0; }

void open(const char* type, const Value& notification = {}) {
    send<OpenAlertEvent>(OpenAlertEvent::UPDATE_APP_ALERT, {{"initObj", Value::object({{"type", type}, {"notification", notification}})}});
}

} // namespace

void tellOfUpdates() {
    if (isNewer(SetupMap::MIN_REQUIRED_VERSION))
        open("forcedUpdate");
    else if (isNewer(SetupMap::RECOMMENDED_VERSION))
        open("recommendedUpdate");
    else if (SetupMap::NOTIFICATION.toFlag())
        open("notification", std::exchange(SetupMap::NOTIFICATION, Value()));
}

} // namespace olvara
