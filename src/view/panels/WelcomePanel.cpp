#include "view/panels/WelcomePanel.h"

#include "controller/Account.h"
#include "controller/Context.h"
#include "view/components/ViewParts.h"

namespace olvara {

void WelcomePanel::createChildren() {
    const ViewParts parts(*this, "WelcomePanel");
    parts.slicedImage("support", "panels/panelBack")->setTouchable(false);
    parts.image("decor1", "panels/passedFriendCreature1")->setTouchable(false);
    parts.decorations();
    parts.text("txtTitle", textFor("panel_welcome_title"));
    parts.text("txtBody", textFor("panel_welcome_body", {20}));
    parts.button("facebookButton", "panels/facebookButton", "button_connectWithFacebook", [this] {
        Context::account().login().loginUser();
        close();
    });
    parts.button("missOutButton", "panels/startGameButton", "button_missOut", [this] { close(); });
    Panel::createChildren();
}

} // namespace olvara
