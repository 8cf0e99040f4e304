#pragma once

#include "platform/display/Container.h"

namespace olvara {

// A face in a bubble that tells how a fish or a chest feels.
class Emoji : public Container {
public:
    Emoji(int number, double faceScale);

    // Comes up where somebody was touched, and goes.
    static void rise(Container& where, Point place, int number);
};

} // namespace olvara
