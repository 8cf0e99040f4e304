#pragma once

#include <array>
#include <atomic>
#include <compare>
#include <cstddef>
#include <cstdint>
#include <string_view>

namespace olvara::soak {

// What money, films and luck bring.
struct Purse {
    std::array<int, 4> goods{}; // diamonds, coins, hammers, stripes

    Purse operator+(const Purse& other) const {
        Purse sum = *this;
        for (std::size_t good = 0; good < goods.size(); ++good)
            sum.goods[good] += other.goods[good];
        return sum;
    }
    auto operator<=>(const Purse&) const = default;
};

// Every payment and every award is written down here, apart from the game, in memory that outlives it.
class Till {
public:
    enum Kind { PURCHASE, SPIN, FILM, ROUND, PACKAGE, KINDS };

    // Something that changes what the player has. It counts as a whole or, as long as it isn't sure, perhaps not at all.
    struct Slip {
        Kind kind = PURCHASE;
        Purse change;
        std::uint64_t order = 0; // of the store: the same one counts once
        std::atomic<bool> isSure = false;
    };

    Slip& write(Kind kind, const Purse& change, std::uint64_t order = 0) {
        Slip& slip = slips[static_cast<std::size_t>(count) % slips.size()];
        slip.kind = kind;
        slip.change = change;
        slip.order = order;
        slip.isSure = order != 0;
        ++count;
        return slip;
    }
    int size() const { return count; }
    Slip& slip(int number) { return slips[static_cast<std::size_t>(number) % slips.size()]; }

    // The present game: what the player has at its start, once all is settled; and whether it may go on.
    Purse seen;
    std::atomic<bool> isCertain = false; // the server has told it, not just the device's copy
    std::atomic<bool> isSettled = false, isOpen = false, isStuck = false;
    std::atomic<int> crashes = 0;

private:
    std::array<Slip, 1 << 14> slips{};
    std::atomic<int> count = 0;
};

} // namespace olvara::soak
