#pragma once

#include "core/ui/Alert.h"
#include "platform/time/Timers.h"

namespace olvara {

// Tells how long the player's time of extra prizes still lasts.
class BonusPeriodAlert : public Alert {
public:
    void dispose() override;

protected:
    void createChildren() override;

private:
    void showTime();

    Ref<TextField> txtTime;
    Ref<Timer> countdown;
};

} // namespace olvara
