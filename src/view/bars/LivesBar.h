#pragma once

#include "platform/base/Hold.h"
#include "platform/display/TextField.h"
#include "view/bars/StatusBar.h"

namespace olvara {

// The player's lives and the time until the next one. While lives are unlimited, a plate of another colour tells how long they will be.
class LivesBar : public StatusBar {
public:
    LivesBar();

    // Shows so many less than the player has until the end of the hold: they are still on their way here.
    [[nodiscard]] Hold withhold(int amount);

private:
    void createNormalState();
    void createInfiniteState();
    void refresh();
    void refreshTime();
    void relabel(); // in the player's language
    void onTap() const;

    const Ref<Container> normalState = make<Container>(), infiniteState = make<Container>(); // one of them is shown
    int withheld = 0;
    Ref<TextField> txtLives, txtTimeLeft, txtInfiniteLivesTimeLeft, lblNextLife, lblInfiniteLives;
};

} // namespace olvara
