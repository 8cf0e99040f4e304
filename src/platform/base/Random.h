#pragma once

#include <cstdint>
#include <random>

namespace olvara {

// A source of chance. An application owns two: one for the rules of play and one for looks, so that a run with the same
// seed repeats exactly whatever is drawn.
class Random {
public:
    explicit Random(std::uint64_t seed) : engine(seed) {}
    double next() { return static_cast<double>(engine() >> 11) * 0x1.0p-53; } // in [0, 1)

private:
    std::mt19937_64 engine;
};

} // namespace olvara
