#pragma once

#include "core/ui/Button.h"
#include "platform/time/Timers.h"

namespace olvara {

// The hub's food button. Without a hungry fish it offers to make them hungry.
class Feeder : public Container {
public:
    Feeder();

    bool isEnabled() const { return enabled; }
    void setEnabled(bool isEnabled);

private:
    void onTap();
    void waitAfterMeal(double milliseconds);

    Ref<Button> button;
    bool enabled = true;
    Timers::Id mealTimer = 0; // runs while a tap may still belong to the last meal
};

} // namespace olvara
