#include "view/alerts/UpdateAppAlert.h"

#include "controller/CallsMap.h"
#include "controller/Context.h"
#include "core/managers/LayoutManager.h"
#include "core/utils/DisplayUtil.h"
#include "view/components/ViewParts.h"

namespace olvara {

void UpdateAppAlert::createChildren() {
    const ViewParts parts(*this, "UpdateAppAlert");
    support = parts.slicedImage("support", "panels/alertSupport");
    header = parts.image("header", "panels/header");
    parts.decorations();
    titleStyle = LayoutManager::askStyle(parts.key("titleStyle"));
    messageStyle = LayoutManager::askStyle(parts.key("messageStyle"));

    const std::string_view type = initObj["type"].textView();
    if (type == FORCED_UPDATE) {
        title = textFor("alert_updateApp_forced_title");
        message = textFor("alert_updateApp_forced_body");
        parts.button("updateButton", "panels/okButton", "button_update", openStore);
    } else if (type == RECOMMENDED_UPDATE) {
        title = textFor("alert_updateApp_soft_title");
        message = textFor("alert_updateApp_soft_body");
        parts.button("softUpdateButton", "panels/okButton", "button_update", [this] {
            openStore();
            close();
        });
        parts.button("laterButton", "panels/cancelButton", "button_skipUpdate", [this] { close(); });
    } else if (type == NOTIFICATION) {
        const Value notification = initObj["notification"];
        title = textFor(notification["title"].toText());
        message = textFor(notification["message"].toText());
        parts.button("updateButton", "panels/okButton", notification["button"].toText(), [this, notification] {
            openLink(notification["url"].toText());
            close();
        });
    }
    Alert::createChildren();
}

void UpdateAppAlert::openStore() {
    const bool isApple = DisplayUtil::getPlatform() == DisplayUtil::IOS_SYSTEM;
    openLink(Context::config()[isApple ? "APPLE_STORE_URL" : "GOOGLE_STORE_URL"].toText());
}

void UpdateAppAlert::openLink(const std::string& address) {
    if (!address.empty())
        Context::callsMap().gotoURL(address);
}

} // namespace olvara
