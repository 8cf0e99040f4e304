#pragma once

#include "platform/base/Hold.h"
#include "platform/display/Container.h"

namespace olvara {

// A small plate on the front screens that tells how much the player has of something. Disabled it is half transparent and takes no
// taps; what it shows stays right.
class StatusBar : public Container {
public:
    bool isEnabled() const { return enabled; }
    void setEnabled(bool isEnabled);

    // Shows so much less than the player has until the end of the hold: it is still on its way here.
    [[nodiscard]] Hold withhold(int amount);

protected:
    virtual void refresh() = 0;
    int withheld = 0;

private:
    bool enabled = true;
};

} // namespace olvara
