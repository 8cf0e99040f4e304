#pragma once

#include "core/ui/Button.h"

#include <functional>

namespace olvara {

// What a button does when it is tapped, and when a finger rests on it or a mouse comes over it.
struct TapOrHold {
    static constexpr double kHoldTime = 500; // milliseconds; a shorter press is a tap

    std::function<void()> tap;
    std::function<void()> hold;  // usually shows what the button is for
    std::function<void()> leave; // finger or mouse are gone, whatever came before

    // Makes the button tell them apart, a disabled one too; that can't be tapped.
    void assignTo(Button& button) const;
};

} // namespace olvara
