#pragma once

#include <array>
#include <cstddef>

namespace olvara::soak {

// What a player can have, in numbers.
enum Good { kDiamonds, kCoins, kHammers, kStripes, kItems, kStars, kExperience, kScene, kRounds, kGoods };
inline constexpr const char* kNames[kGoods]{"diamonds", "coins", "hammers", "stripes", "items", "stars", "experience", "scene", "rounds"};

inline constexpr int kRoundsOfASet = 3;

using Wealth = std::array<int, kGoods>;

inline Wealth operator+(Wealth sum, const Wealth& other) {
    for (std::size_t good = 0; good < sum.size(); ++good)
        sum[good] += other[good];
    return sum;
}
inline Wealth operator-(Wealth difference, const Wealth& other) {
    for (std::size_t good = 0; good < difference.size(); ++good)
        difference[good] -= other[good];
    return difference;
}

Wealth wealthOnPhone(); // as the running game shows it

} // namespace olvara::soak
