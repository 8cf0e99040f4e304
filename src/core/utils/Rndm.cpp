#include "core/utils/Rndm.h"

#include <cmath>

namespace olvara {

Rndm& Rndm::instance() {
    static Rndm shared;
    return shared;
}

// The minimal standard generator of Park and Miller.
double Rndm::random() {
    constexpr std::uint64_t kFactor = 16807, kModulus = 2147483647;
    state = static_cast<std::uint32_t>(state * kFactor % kModulus);
    return static_cast<double>(state) / static_cast<double>(kModulus) + 0.000000000233;
}

double Rndm::real(double min, double max) { return std::isnan(max) ? random() * min : random() * (max - min) + min; }

int Rndm::integer(double min, double max) { return static_cast<int>(std::floor(real(min, max))); }

} // namespace olvara
