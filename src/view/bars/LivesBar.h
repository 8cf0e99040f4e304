#pragma once

#include "platform/display/TextField.h"
#include "view/bars/StatusBar.h"

namespace olvara {

// The player's lives and the time until the next one. While lives are unlimited, a plate of another colour tells how long they will be.
class LivesBar : public StatusBar {
public:
    LivesBar();

private:
    void createNormalState();
    void createInfiniteState();
    void refresh();
    void refreshTime();
    void relabel(); // in the player's language
    void onTap() const;

    const Ref<Container> normalState = make<Container>(), infiniteState = make<Container>(); // one of them is shown
    Ref<TextField> txtLives, txtTimeLeft, txtInfiniteLivesTimeLeft, lblNextLife, lblInfiniteLives;
};

} // namespace olvara
