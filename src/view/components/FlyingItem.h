#pragma once

#include "platform/display/Container.h"

#include <functional>

namespace olvara {

// A coin that is thrown and drawn to its goal like by a magnet. It stands for an amount, and whoever threw it takes it away when it
// has arrived.
class FlyingItem : public Container {
public:
    explicit FlyingItem(double value);

    const int value;

    // speed: how much it is drawn to the goal with each frame. Of the start velocity (units a frame) only the sideways part counts:
    // every coin is thrown upwards.
    void fly(Point goal, double speed, Point startVelocity, std::function<void()> onComplete = {});

private:
    void onFrame();
    void glide(double distance);

    Point destination, velocity;
    double pull = 1;
    bool homing = false;
    std::function<void()> whenThere;
};

} // namespace olvara
