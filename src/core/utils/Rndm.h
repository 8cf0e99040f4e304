#pragma once

#include <cstdint>
#include <limits>
#include <utility>
#include <vector>

namespace olvara {

// Chance that repeats: the same seed gives the same sequence, on every machine. The end-game loop finds its levels again by
// it. Each call draws one number, shuffle() one for each element.
class Rndm {
public:
    explicit Rndm(std::uint32_t seed = 1) : start(seed), state(seed) {}

    static Rndm& instance(); // the one that the whole game shares

    std::uint32_t seed() const { return start; }
    void setSeed(std::uint32_t seed) { start = state = seed; }
    std::uint32_t currentSeed() const { return state; }
    void reset() { state = start; }

    double random(); // above 0, below 1
    // With one argument from 0 up to it.
    double real(double min, double max = kNone);
    int integer(double min, double max = kNone); // max excluded
    bool boolean(double chance = 0.5) { return random() < chance; }
    int sign(double chance = 0.5) { return boolean(chance) ? 1 : -1; }
    int bit(double chance = 0.5) { return boolean(chance) ? 1 : 0; }

    template <class T> std::vector<T>& shuffle(std::vector<T>& list) {
        for (std::size_t i = 0; i < list.size(); ++i)
            std::swap(list[i], list[indexIn(list)]);
        return list;
    }
    template <class T> T item(const std::vector<T>& list) { return list.empty() ? T() : list[indexIn(list)]; } // T(): none

private:
    static constexpr double kNone = std::numeric_limits<double>::quiet_NaN();
    template <class T> std::size_t indexIn(const std::vector<T>& list) {
        return static_cast<std::size_t>(static_cast<double>(list.size()) * random());
    }

    std::uint32_t start, state;
};

} // namespace olvara
