#include "view/panels/WelcomePanel.h"

#include "controller/Context.h"
#include "model/UserModel.h"
#include "view/panels/DialogParts.h"

namespace olvara {

void WelcomePanel::createChildren() {
    const DialogParts parts(*this, "WelcomePanel");
    parts.slicedImage("support", "panels/panelBack")->setTouchable(false);
    parts.decorations();
    parts.text("txtTitle", textFor("panel_welcome_title"));
    parts.text("txtBody", textFor("panel_welcome_body", {20}));
    parts.button("facebookButton", "panels/facebookButton", "button_connectWithFacebook", [this] {
        Context::userModel().loginUser();
        close();
    });
    parts.button("missOutButton", "panels/startGameButton", "button_missOut", [this] { close(); });
    parts.image("decor1", "panels/passedFriendCreature1")->setTouchable(false);
    Panel::createChildren();
}

} // namespace olvara
