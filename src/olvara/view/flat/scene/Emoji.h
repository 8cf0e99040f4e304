#pragma once

#include "platform/display/Container.h"

namespace olvara {

// A face in a bubble that tells how a fish or a chest feels.
class Emoji : public Container {
public:
    // How it comes up and goes.
    struct Course {
        double height;          // units
        double growTime, pause; // seconds
    };
    static constexpr Course OF_FISH{81, 2, 0}, OF_CHEST{300, 1, 1};

    Emoji(int number, double faceScale);

    // Comes up where somebody was touched, in its own size however the place is stretched, and goes.
    static void rise(Container& where, Point place, int number, const Course& course);
};

} // namespace olvara
