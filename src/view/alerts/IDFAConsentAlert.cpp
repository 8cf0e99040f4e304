#include "view/alerts/IDFAConsentAlert.h"

#include "controller/Account.h"
#include "controller/Context.h"
#include "controller/SetupMap.h"
#include "core/managers/LayoutManager.h"
#include "events/OpenAlertEvent.h"
#include "view/components/ViewParts.h"

namespace olvara {

void IDFAConsentAlert::createChildren() {
    const ViewParts parts(*this, "OfflineAlert"); // they look alike
    const bool isFollowUp = initObj["fyi"].toFlag();
    support = parts.slicedImage("support", "panels/alertSupport", "UpdateAppAlert.support.grid");
    title = textFor(isFollowUp ? "alert_idfa_fyi_title" : "alert_idfa_title");
    titleStyle = LayoutManager::askStyle(parts.key("titleStyle"));
    message = textFor(isFollowUp ? "alert_idfa_fyi_body" : "alert_idfa_body");
    messageStyle = LayoutManager::askStyle(parts.key("messageStyle"));
    parts.button("okButton", "panels/resumeButton", isFollowUp ? "btn_idfa_fyi" : "btn_idfa", [this, isFollowUp] {
        if (!isFollowUp)
            askPhone();
        close();
    });
    Alert::createChildren();
}

void IDFAConsentAlert::askPhone() {
    SetupMap::authoriseIDFA([] { Context::account().relogin(); },
                            [] {
                                const Value followUp = Value::object({{"fyi", 1}});
                                send<OpenAlertEvent>(OpenAlertEvent::IDFA_CONSENT_ALERT, {{"initObj", followUp}});
                            });
}

} // namespace olvara
