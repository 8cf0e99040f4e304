#include "view/alerts/OfflineAlert.h"

#include "core/managers/LayoutManager.h"
#include "view/components/ViewParts.h"

namespace olvara {

void OfflineAlert::createChildren() {
    const ViewParts parts(*this, "OfflineAlert");
    support = parts.slicedImage("support", "panels/panelBack");
    parts.decorations();
    title = textFor("alert_offline_title");
    titleStyle = LayoutManager::askStyle(parts.key("titleStyle"));
    message = textFor(initObj.toFlag() ? "egl_offline" : "alert_offline_body");
    messageStyle = LayoutManager::askStyle(parts.key("messageStyle"));
    parts.button("okButton", "panels/okButton", "button_ok", [this] { close(); });
    Alert::createChildren();
}

} // namespace olvara
