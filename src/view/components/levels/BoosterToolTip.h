#pragma once

#include "platform/display/Container.h"
#include "platform/display/Image.h"
#include "platform/display/TextField.h"

#include <string>

namespace olvara {

// Names and describes a booster while a finger is on its button. It stands above a point.
class BoosterToolTip : public Container {
public:
    inline static double TOOLTIP_DELAY_TIME = 0.5; // seconds, of the bar in a level

    BoosterToolTip() { createChildren(); }

    void update(const std::string& booster, Point point);

protected:
    Ref<Image> support;

private:
    void createChildren();

    Ref<TextField> txtTitle, txtBody;
};

} // namespace olvara
