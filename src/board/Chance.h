#pragma once

#include <cstddef>
#include <cstdint>
#include <utility>

namespace olvara::board {

// Where all luck of an attempt comes from. The same seed deals the same board; what only looks different draws elsewhere.
class Chance {
public:
    explicit Chance(std::uint64_t seed) : state(seed) {}

    // A whole number from 0 to one less than the count.
    int below(int count) { return static_cast<int>((next() >> 32) * static_cast<std::uint64_t>(count) >> 32); }
    double part() { return static_cast<double>(next() >> 11) * 0x1p-53; } // 0 to just below 1
    bool percent(double chance) { return part() * 100 < chance; }
    bool coin() { return next() >> 63; }

    template <class List> auto& pick(List& list) { return list[static_cast<std::size_t>(below(static_cast<int>(list.size())))]; }
    template <class List> void shuffle(List& list) {
        for (std::size_t i = list.size(); i > 1; --i)
            std::swap(list[i - 1], list[static_cast<std::size_t>(below(static_cast<int>(i)))]);
    }
    // Takes one out of the list; the others keep their order.
    template <class List> auto take(List& list) {
        const auto at = list.begin() + below(static_cast<int>(list.size()));
        auto taken = *at;
        list.erase(at);
        return taken;
    }

    std::uint64_t drawn() const { return state; } // tells whether two attempts have drawn alike

private:
    std::uint64_t next() { // "splitmix64"
        std::uint64_t mixed = state += 0x9e3779b97f4a7c15;
        mixed = (mixed ^ (mixed >> 30)) * 0xbf58476d1ce4e5b9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94d049bb133111eb;
        return mixed ^ (mixed >> 31);
    }

    std::uint64_t state;
};

} // namespace olvara::board
