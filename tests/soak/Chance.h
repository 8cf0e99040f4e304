#pragma once

#include <iterator>
#include <random>

namespace olvara::soak {

// The dice that somebody throws: the same seed throws the same again.
class Chance : public std::mt19937 {
public:
    explicit Chance(unsigned seed) : std::mt19937(seed) {}

    unsigned seed() { return static_cast<unsigned>((*this)()); } // for somebody else's
    unsigned below(unsigned limit) { return seed() % limit; }
    double upTo(double most) { return std::uniform_real_distribution<>(0, most)(*this); }
    bool oneIn(unsigned times) { return below(times) == 0; }
    const auto& any(const auto& choice) { return choice[below(static_cast<unsigned>(std::size(choice)))]; }
    // A row of a table; each has its share.
    const auto& anyByShare(const auto& rows) {
        unsigned all = 0;
        for (const auto& row : rows)
            all += row.share;
        auto row = std::begin(rows);
        for (unsigned left = below(all); left >= row->share; ++row)
            left -= row->share;
        return *row;
    }
};

} // namespace olvara::soak
