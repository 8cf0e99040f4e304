#include "view/alerts/IDFAConsentAlert.h"

#include "controller/Account.h"
#include "controller/Context.h"
#include "controller/SetupMap.h"
#include "events/OpenAlertEvent.h"
#include "view/components/ViewParts.h"

namespace olvara {

void IDFAConsentAlert::createChildren() {
    const ViewParts parts(*this, "OfflineAlert"); // they look alike
    const bool isFollowUp = initObj["fyi"].toFlag();
    parts.slicedImage("support", "panels/alertSupport", "UpdateAppAlert.support.grid");
    parts.text("titleStyle", textFor(isFollowUp ? "alert_idfa_fyi_title" : "alert_idfa_title"));
    parts.text("messageStyle", textFor(isFollowUp ? "alert_idfa_fyi_body" : "alert_idfa_body"));
    parts.button("okButton", "panels/resumeButton", isFollowUp ? "btn_idfa_fyi" : "btn_idfa", [this, isFollowUp] {
        if (!isFollowUp)
            askPhone();
        close();
    });
    Alert::createChildren();
}

void IDFAConsentAlert::askPhone() {
    SetupMap::authoriseIDFA([] { Context::account().login().relogin(); },
                            [] {
                                const Value followUp = Value::object({{"fyi", 1}});
                                send<OpenAlertEvent>(OpenAlertEvent::IDFA_CONSENT_ALERT, {{"initObj", followUp}});
                            });
}

} // namespace olvara
