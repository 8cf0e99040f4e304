#include "view/panels/FacebookPanel.h"

#include "controller/Account.h"
#include "controller/Context.h"
#include "view/components/ViewParts.h"

namespace olvara {

void FacebookPanel::init() {
    const PanelState atButton{.x = startPos.x, .y = startPos.y, .scale = 0, .alpha = 0.2};
    transition = {atButton, atButton};
    Panel::init();
}

void FacebookPanel::createChildren() {
    const ViewParts parts(*this, "FacebookPanel");
    parts.image("support", "panels/panelBack");
    parts.closeButton([this] { close(); });
    parts.decorations();
    parts.text("txtTitle", textFor("panel_facebook_title"));
    parts.text("txtBody", textFor("panel_welcome_body", {20}));
    parts.button("connectButton", "panels/facebookButtonLarge", "button_connectWithFacebook", [this] {
        Context::account().loginUser();
        close();
    });
    Panel::createChildren();
}

} // namespace olvara
