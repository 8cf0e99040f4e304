#include "view/alerts/AwardCoinAlert.h"

#include "core/managers/LayoutManager.h"
#include "view/components/ViewParts.h"

namespace olvara {

void AwardCoinAlert::createChildren() {
    const ViewParts parts(*this, "AwardCoinAlert");
    support = parts.slicedImage("support", "panels/panelBack");
    title = textFor("alert_awardCoin_title");
    titleStyle = LayoutManager::askStyle(parts.key("titleStyle"));
    message = textFor("alert_awardCoin_body", {initObj});
    messageStyle = LayoutManager::askStyle(parts.key("messageStyle"));
    parts.image("creature1", "panels/passedFriendCreature1");
    parts.image("coin", "bars/coinbig");
    parts.image("creature2", "panels/passedFriendCreature1");
    parts.button("okButton", "panels/okButton", "button_ok", [this] { close(); });
    Alert::createChildren();
}

} // namespace olvara
