#pragma once

#include "platform/display/Container.h"
#include "platform/display/TextField.h"
#include "platform/time/Timers.h"

#include <string>

namespace olvara {

// The speech bubble of a fish, above the hub's buttons and beneath every panel.
class FishLine : public Container {
public:
    void show(const std::string& text); // for a few seconds
    void clear();
    void follow(const DisplayObject& hub, Point place);

private:
    void createChildren();

    Ref<TextField> text;
    Timers::Id fading = 0;
};

} // namespace olvara
