#include "view/panels/DailyBonusPanel.h"

#include "controller/Context.h"
#include "core/Runtime.h"
#include "core/managers/AssetsManager.h"
#include "core/managers/PopUpManager.h"
#include "core/managers/SoundsManager.h"
#include "core/utils/AlignUtil.h"
#include "events/GameEvent.h"
#include "events/SlotsEvent.h"
#include "model/HelpersModel.h"
#include "model/Neighbours.h"
#include "model/UserModel.h"
#include "view/alerts/ServerErrorAlert.h"
#include "view/components/ViewParts.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr double kBetweenPrizes = 0.08; // seconds
constexpr double kPrizeStays = 1.2;
constexpr int kMostPictures = 12; // that fly

} // namespace

void DailyBonusPanel::init() {
    transition = PopUpManager::growingFrom(startPos);
    Panel::init();
}

void DailyBonusPanel::createChildren() {
    const ViewParts parts(*this, "DailyBonusPanel");
    machine = make<Slots>(Slots::Events{.onStart = [this] { enableLeaving(false); },
                                        .onEnd = [this](const Value& prize) { onPrize(prize); },
                                        .onError = [this] {
                                            ServerErrorAlert::tell("alert_serverError_dailyBonus");
                                            close();
                                        }});
    addChild(machine);
    parts.image("totalBonusHolder", "slots/totalBonusHolder");
    lblTotalBonus = parts.text("lblTotalBonus", "");
    txtTotalBonus = parts.text("txtTotalBonus", "");
    txtGoodLuck = parts.text("txtGoodLuck", textFor("panel_dailyBonus_goodLuck"));
    closeButton = parts.closeButton([this] { close(); });
    collectButton = parts.button("shareButton", "panels/shareButton", "button_collect", [this] { close(); });
    collectButton->setEnabled(false);
    Panel::createChildren();
}

void DailyBonusPanel::enableLeaving(bool enabled) {
    closeButton->setEnabled(enabled);
    collectButton->setEnabled(enabled);
}

void DailyBonusPanel::onPrize(const Value& prize) {
    enableLeaving(true);
    machine->enableSpinAgain();
    txtGoodLuck->setText("");
    lblTotalBonus->setText(textFor("panel_dailyBonus_won"));
    Context::soundsManager().playSound("combo2");
    const Value& award = prize["award"];
    if (const auto helper = Context::helpersModel().getHelper(award["helper"].toText())) {
        ++helper->amount;
        txtTotalBonus->setText(textFor("helper_" + helper->name));
        flyToHub("slots/symbol" + prize["id"].toText(), 1);
    } else if (const int coins = award["coins"].toWhole()) {
        Context::userModel().alterCoins(coins);
        txtTotalBonus->setText(textFor("panel_dailyBonus_won_coins", {coins}));
        flyToHub("bars/coin", std::min(coins, kMostPictures));
    }
}

// The pictures outlive the panel.
void DailyBonusPanel::flyToHub(const std::string& texture, int copies) const {
    SoundsManager& sounds = Context::soundsManager();
    sounds.playSound("bonusWin");
    Runtime::application().timers().after(kPrizeStays * 1000, [&sounds] { sounds.playSound("collectPrize"); });
    const auto goal = Context::stage().findNamed(copies == 1 ? "OlvaraScreen.playButton" : "CoinsBar.coinsBar");
    for (int i = 0; i < copies; ++i) {
        const auto picture = make<Image>(Context::assetsManager().getTexture(texture));
        picture->setPivot(picture->width() / 2, picture->height() / 2);
        picture->setPosition(AlignUtil::screenCenter());
        picture->setTouchable(false);
        Context::stage().addChild(picture);
        const Point destination = goal ? goal->boundsIn(&Context::stage()).centre() : Point{AlignUtil::STAGE_WIDTH / 2.0, 0};
        AlignUtil::flyPath(picture, destination, {.onComplete = [picture] {
                                                      picture->removeFromParent(true);
                                                      send<GameEvent>(GameEvent::BONUS_AWARD);
                                                  },
                                                  .duration = 0.8,
                                                  .delay = kPrizeStays + i * kBetweenPrizes});
    }
}

void DailyBonusPanel::close(std::function<void()> onClose) {
    if (closing())
        return;
    transition = PopUpManager::growingFrom(startPos);
    enableLeaving(false);
    Panel::close(std::move(onClose));
    send<SlotsEvent>(SlotsEvent::DAILY_BONUS_CLOSED);
    Neighbours::showOffersSoon();
}

} // namespace olvara
