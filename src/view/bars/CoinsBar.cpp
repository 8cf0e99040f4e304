#include "view/bars/CoinsBar.h"

#include "controller/Context.h"
#include "core/managers/LayoutManager.h"
#include "core/managers/PopUpManager.h"
#include "core/managers/SoundsManager.h"
#include "core/utils/AlignUtil.h"
#include "core/utils/DisplayUtil.h"
#include "events/UserEvent.h"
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
    Context::dispatcher().listen(UserEvent::ACTIVE_TIME_AWARD, this, &CoinsBar::showFreeCoin);
}

void CoinsBar::onTap() const {
    const UserModel& player = Context::userModel();
    const bool isInFirstLesson = player.currentLevel() == 1 && player.maxCompletedLevel() == 0; // there are other things to learn
    if (isEnabled() && !isInFirstLesson)
        openShop();
}

// For time well spent with the game.
void CoinsBar::showFreeCoin() {
    const auto coin = ViewParts(*this, "CoinsBar").image("freeCoin", "bars/coin");
    coin->setTouchable(false);
    Context::soundsManager().playSound("freeCoin");
    AlignUtil::flyPath(coin, LayoutManager::askPoint("CoinsBar.coinsSymbol"),
                       {.onComplete = [coin = coin.get()] { coin->removeFromParent(true); }, .duration = 2});
}

} // namespace olvara
