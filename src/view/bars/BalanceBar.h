#pragma once

#include "platform/base/Hold.h"
#include "platform/display/TextField.h"
#include "platform/time/Timeline.h"
#include "view/bars/StatusBar.h"

#include <string>

namespace olvara {

class GameEvent;

// A bar with a balance, and the place where awards of its currency are booked. An award flies to the bar and is then told on the bus;
// the bar on the shown screen takes it, with a small pulse.
class BalanceBar : public StatusBar {
public:
    // Shows so much less than the player has until the end of the hold: it is still on its way here.
    [[nodiscard]] Hold withhold(int amount);

protected:
    explicit BalanceBar(std::string currency); // of PlayerRecord
    void showBalance(const Ref<TextField>& field); // from now on
    void openShop() const;

private:
    void refresh();
    void onAward(GameEvent& award);
    void pulse();

    const std::string currency;
    int withheld = 0;
    Ref<TextField> txtBalance;
    Weak<Timeline> pulsing; // it holds the bar while it runs
};

// Gives the player what has arrived at a bar: told to the bars and, where none of them is on a shown screen, booked all the same, so
// that an award still in flight when the player leaves isn't lost.
void awardCurrency(const std::string& currency, int amount);

} // namespace olvara
