#include "view/alerts/AwardCoinAlert.h"

#include "view/components/ViewParts.h"

namespace olvara {

void AwardCoinAlert::createChildren() {
    const ViewParts parts(*this, "AwardCoinAlert");
    parts.slicedImage("support", "panels/panelBack");
    parts.text("titleStyle", textFor("alert_awardCoin_title"));
    parts.text("messageStyle", textFor("alert_awardCoin_body", {initObj}));
    parts.image("creature1", "panels/passedFriendCreature1");
    parts.image("coin", "bars/coinbig");
    parts.image("creature2", "panels/passedFriendCreature1");
    parts.button("okButton", "panels/okButton", "button_ok", [this] { close(); });
    Alert::createChildren();
}

} // namespace olvara
