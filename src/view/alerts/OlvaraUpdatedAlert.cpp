#include "view/alerts/OlvaraUpdatedAlert.h"

#include "core/managers/LayoutManager.h"
#include "view/components/ViewParts.h"

namespace olvara {

void OlvaraUpdatedAlert::createChildren() {
    const ViewParts parts(*this, "OlvaraUpdatedAlert");
    support = parts.slicedImage("support", "panels/panelBack");
    title = textFor("alert_olvaraUpdated_title");
    titleStyle = LayoutManager::askStyle(parts.key("titleStyle"));
    parts.text("txtSubtitle", textFor("alert_olvaraUpdated_subTitle"));
    message = textFor("alert_olvaraUpdated_body");
    messageStyle = LayoutManager::askStyle(parts.key("messageStyle"));
    parts.image("picture", "panels/updateImage");
    parts.button("updateButton", "panels/okButton", "button_update", [this] { close(); });
    Alert::createChildren();
}

} // namespace olvara
