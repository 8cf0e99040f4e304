#include "view/alerts/OfflineAlert.h"

#include "view/components/ViewParts.h"

namespace olvara {

void OfflineAlert::createChildren() {
    const ViewParts parts(*this, "OfflineAlert");
    parts.slicedImage("support", "panels/panelBack");
    parts.decorations();
    parts.text("titleStyle", textFor("alert_offline_title"));
    parts.text("messageStyle", textFor(initObj.toFlag() ? "egl_offline" : "alert_offline_body"));
    parts.button("okButton", "panels/okButton", "button_ok", [this] { close(); });
    Alert::createChildren();
}

} // namespace olvara
