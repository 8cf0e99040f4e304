#pragma once

#include "tests/soak/Wealth.h"

#include <array>
#include <atomic>
#include <cstddef>
#include <cstdint>

namespace olvara::soak {

// Every payment and every award is written down here, apart from the game, in memory that outlives it.
class Till {
public:
    // Something that changes what the player has. It counts as a whole or, as long as it isn't sure, perhaps not at all.
    struct Slip {
        Wealth change{};
        std::uint64_t order = 0; // of the store: the same one counts once
        bool isServers = false; // only the server's answer makes it sure
        std::atomic<bool> isSure = false;
    };

    Slip& write(const Wealth& change, std::uint64_t order = 0) {
        Slip& slip = slips[static_cast<std::size_t>(count) % slips.size()];
        slip.change = change;
        slip.order = order;
        slip.isServers = false;
        slip.isSure = order != 0;
        ++count;
        return slip;
    }
    int size() const { return count; }
    Slip& slip(int number) { return slips[static_cast<std::size_t>(number) % slips.size()]; }

    // The present game: what the player has at its start, once all is settled; and whether it may go on.
    Wealth seen{};
    std::atomic<bool> isCertain = false; // the server has told it, not just the device's copy
    std::atomic<bool> isSettled = false, isOpen = false, isStuck = false;
    std::atomic<int> crashes = 0;

private:
    std::array<Slip, 1 << 14> slips{};
    std::atomic<int> count = 0;
};

} // namespace olvara::soak
