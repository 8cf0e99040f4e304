#pragma once

#include <vector>

namespace olvara::soak {

// What a player does at home beside playing on: buttons and things, each by a part of its name. What isn't there is left out.
struct Errand {
    const char* name;
    unsigned share; // of all errands
    std::vector<const char*> steps;

    static constexpr const char* kTouch = ""; // anywhere

    static const std::vector<Errand>& all();
};

} // namespace olvara::soak
