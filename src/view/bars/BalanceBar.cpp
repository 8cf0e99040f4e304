#include "view/bars/BalanceBar.h"

#include "controller/Context.h"
#include "core/Runtime.h"
#include "events/GameEvent.h"
#include "events/OpenPanelEvent.h"
#include "events/UserEvent.h"
#include "model/UserModel.h"
#include "view/alerts/ServerErrorAlert.h"

#include <algorithm>
#include <utility>

namespace olvara {

namespace {

constexpr double kPulseScale = 1.08;
constexpr double kPulseOut = 0.05, kPulseBack = 0.18; // seconds

const char* awardOf(const std::string& currency) {
    return currency == PlayerRecord::COINS_CURRENCY ? GameEvent::COIN_AWARD : GameEvent::CASH_AWARD;
}

int balanceOf(const std::string& currency) {
    const UserModel& player = Context::userModel();
    return currency == PlayerRecord::COINS_CURRENCY ? player.coins() : player.cash();
}

void credit(const std::string& currency, int amount) {
    if (currency == PlayerRecord::COINS_CURRENCY)
        Context::userModel().appendAlterCoins(amount);
    else
        Context::userModel().appendAlterCash(amount);
}

} // namespace

BalanceBar::BalanceBar(std::string currency) : currency(std::move(currency)) {
    Context::dispatcher().listen(awardOf(this->currency), this, &BalanceBar::onAward);
}

void BalanceBar::showBalance(const Ref<TextField>& field) {
    txtBalance = field;
    Context::dispatcher().listen(UserEvent::USER_DATA_CHANGE, this, &BalanceBar::refresh);
    refresh();
}

Hold BalanceBar::withhold(int amount) {
    withheld += amount;
    refresh();
    return Hold([self = Weak(this), amount] {
        const auto bar = self.lock();
        if (!bar || bar->disposed())
            return;
        bar->withheld -= amount;
        bar->refresh();
    });
}

// What is still on its way may be spent already.
void BalanceBar::refresh() {
    const int balance = balanceOf(currency);
    txtBalance->setText(std::to_string(balance - std::min(withheld, std::max(balance, 0))));
}

void BalanceBar::onAward(GameEvent& award) {
    if (!stage())
        return; // its screen isn't shown
    pulse();
    if (award.value == 0)
        award.value = 1;
    if (std::exchange(award.booked, true))
        return; // by the bar of another view
    const int amount = static_cast<int>(award.value);
    if (award.preventAwarding)
        Context::userModel().alterCurrency(amount, currency);
    else
        credit(currency, amount);
}

void BalanceBar::pulse() {
    if (!Context::isMobile() && Context::fullscreen() && !Context::isInLevel())
        return;
    if (const Ref<Timeline> running = pulsing.lock())
        running->kill();
    const Ref<Timeline> pulse = Runtime::application().tweens().timeline();
    pulsing = pulse;
    pulse->to(*this, kPulseOut, {{prop::scale, kPulseScale}}).to(*this, kPulseBack, {{prop::scale, 1}});
}

void BalanceBar::openShop() const {
    if (Context::isUnidentified())
        ServerErrorAlert::tellOffline();
    else if (ServerErrorAlert::isOnlineOrTells())
        send<OpenPanelEvent>(OpenPanelEvent::ADD_CURRENCY_PANEL, {{"initObj", currency}});
}

void awardCurrency(const std::string& currency, int amount) {
    if (amount == 0)
        return;
    const auto award = make<GameEvent>(awardOf(currency), Value::object({{"value", amount}}));
    Context::dispatcher().dispatch(award);
    if (!award->booked)
        credit(currency, amount);
}

} // namespace olvara
