#pragma once

#include "platform/base/Hold.h"
#include "platform/display/Container.h"

#include <array>

namespace olvara {

// Tells in the hub that the player has reached a new level, and what it has brought: the coins and diamonds fly to their bars, and the
// hearts are full. All of that is on the account already; the bars count it when it arrives.
class NewLevelSign : public Container {
public:
    NewLevelSign();

    void keepRewardsBack(); // before the player sees the bars
    bool isDue() const;     // the level is new since it was shown, or the player came
    void showIfNew();
    void forgetPlayer();
    bool isShown() const { return parent() != nullptr; }

private:
    void appear(int level);
    void flyRewards();

    void place();
    void noteLives();
    void onChangeScreen();

    int knownLevel, knownLives = 0; // before the new level
    std::array<Hold, 2> onTheWay;   // diamonds and coins that the bars don't show yet
    Hold livesOnTheWay;
};

} // namespace olvara
