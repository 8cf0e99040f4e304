#pragma once

#include "platform/display/Container.h"

namespace olvara {

// A small plate on the front screens that tells how much the player has of something. Disabled it is half transparent and takes no
// taps; what it shows stays right.
class StatusBar : public Container {
public:
    bool isEnabled() const { return enabled; }
    void setEnabled(bool isEnabled);

private:
    bool enabled = true;
};

} // namespace olvara
