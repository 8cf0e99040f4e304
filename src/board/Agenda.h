#pragma once

#include "board/Lengths.h"

#include <array>
#include <functional>
#include <vector>

namespace olvara::board {

// What the board does while something is due.
enum class Wait : std::uint8_t {
    none, // goes on, even into the player's next move
    rest, // doesn't come to rest
    still // doesn't come to rest, and nothing falls or comes in either: an obstacle is on its way
};

// What is due later in an attempt: arrivals, removals, blasts. Deeds of one step are done in the order in which they were asked
// for, so an attempt always goes the same way.
class Agenda {
public:
    using Deed = std::function<void()>;

    void after(Steps steps, Wait wait, Deed deed);
    void step(); // lets a sixtieth of a second pass

    Steps now() const { return time; }
    bool boardWaits() const { return waiting[1] + waiting[2] > 0; }
    bool boardStandsStill() const { return waiting[2] > 0; }
    bool isEmpty() const { return waiting[0] + waiting[1] + waiting[2] == 0; }

private:
    struct Due {
        Wait wait;
        Deed deed;
    };
    static constexpr std::size_t kSlots = 1024; // longer than any wait
    std::array<std::vector<Due>, kSlots> slots;
    std::vector<Due> present; // the deeds of this step; what they ask for comes later
    std::array<int, 3> waiting{};
    Steps time = 0;
};

} // namespace olvara::board
