#pragma once

#include <string>

namespace olvara {

// What everybody may know of the difficulty aid, which helps players who fall behind. The aid itself works on the board and
// keeps this up to date.
class RigState {
public:
    static constexpr const char* DISABLED = "disabled";
    static constexpr const char* REGULAR = "regular";
    static constexpr const char* EASY = "easy";

    inline static std::string rigMode = DISABLED; // of the running attempt
    static bool em() { return rigMode == EASY; }

    inline static double activateRigWhen = 0; // percent of progress; where a level doesn't say
};

} // namespace olvara
