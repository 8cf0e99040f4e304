#pragma once

#include "platform/display/Container.h"
#include "platform/display/Image.h"

namespace olvara {

class TouchEvent;

// A bar with a thumb that the player slides along it, for a value from 0 to 1. Sends "change" while a finger moves the thumb.
class LevelsScrollBar : public Container {
public:
    LevelsScrollBar();

    double value() const { return shown; }
    void setValue(double value);

private:
    void onTouch(TouchEvent& event);
    void moveThumb(double x);

    const Ref<Image> track, thumb;
    const double length;
    double shown = 0;
};

} // namespace olvara
