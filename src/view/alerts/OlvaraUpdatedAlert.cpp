#include "view/alerts/OlvaraUpdatedAlert.h"

#include "view/components/ViewParts.h"

namespace olvara {

void OlvaraUpdatedAlert::createChildren() {
    const ViewParts parts(*this, "OlvaraUpdatedAlert");
    parts.slicedImage("support", "panels/panelBack");
    parts.text("titleStyle", textFor("alert_olvaraUpdated_title"));
    parts.text("txtSubtitle", textFor("alert_olvaraUpdated_subTitle"));
    parts.text("messageStyle", textFor("alert_olvaraUpdated_body"));
    parts.image("picture", "panels/updateImage");
    parts.button("updateButton", "panels/okButton", "button_update", [this] { close(); });
    Alert::createChildren();
}

} // namespace olvara
