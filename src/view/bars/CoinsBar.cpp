#include "view/bars/CoinsBar.h"

#include "controller/Context.h"
#include "core/managers/PopUpManager.h"
#include "core/utils/DisplayUtil.h"
#include "model/UserModel.h"
#include "view/components/ViewParts.h"

namespace olvara {

CoinsBar::CoinsBar() : BalanceBar(PlayerRecord::COINS_CURRENCY) {
    const ViewParts parts(*this, "CoinsBar");
    const auto plate = parts.image("coinsBar", "bars/coinsBar");
    DisplayUtil::addTouchAction(plate, {.onPress = [this] { onTap(); }});
    showBalance(parts.text("txtCoins", ""));
    const auto addCoinsButton = parts.button("addCoinsButton", "bars/addButton", "", [this] { onTap(); });
    Context::popUpManager().assignToolTip([] { return textFor("tooltip_addCoins"); }, addCoinsButton);
}

void CoinsBar::onTap() const {
    constexpr int kNoShopYet = 1; // in the first level the player learns other things
    if (isEnabled() && Context::userModel().currentLevel() != kNoShopYet)
        openShop();
}

} // namespace olvara
