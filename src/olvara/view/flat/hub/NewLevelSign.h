#pragma once

#include "platform/display/Container.h"

namespace olvara {

// Tells in the hub that the player has reached a new level, and what it has brought: the coins and diamonds fly to their bars, and the
// hearts are full. All of that is on the account already.
class NewLevelSign : public Container {
public:
    NewLevelSign();

    void showIfNew(); // since it was shown, or the player came
    void forgetPlayer();
    bool isShown() const { return parent() != nullptr; }

private:
    void appear(int level);
    void flyRewards(int level) const;

    int knownLevel;
};

} // namespace olvara
