#include "view/panels/RatePanel.h"

#include "controller/CallsMap.h"
#include "controller/Context.h"
#include "core/managers/AssetsManager.h"
#include "model/UserModel.h"
#include "view/components/ViewParts.h"

namespace olvara {

namespace {

constexpr int kStars = 5;

} // namespace

void RatePanel::createChildren() {
    const ViewParts parts(*this, "RatePanel");
    parts.slicedImage("support", "panels/panelBack")->setTouchable(false);
    parts.decorations();
    parts.closeButton([this] { close(); });
    parts.text("txtTitle", textFor("panel_info_rate_title"));
    parts.text("txtBody", textFor("panel_info_rate_body", {Context::config()["RATE_PANEL_BONUS"]}));
    parts.image("picture", "panels/rateUs");
    const auto stars = parts.group("stars", Group::HORIZONTAL_LAYOUT);
    for (int i = 0; i < kStars; ++i)
        stars->addChild(make<Image>(Context::assetsManager().getTexture("panels/ratingStar")));
    parts.button("rateButton", "panels/shareButton", "button_rate", [this] {
        Context::userModel().rateGame();
        Context::callsMap().rateGame();
        close();
    });
    Panel::createChildren();
}

} // namespace olvara
