#pragma once

#include <algorithm>
#include <cstdint>

namespace olvara {

// How full a fish is. It grows hungry with real time, also while nobody plays, and five pellets fill an empty one.
class Satiety {
public:
    static constexpr int FOOD_REQUIRED_TO_FILL = 5;

    // hours: from full to empty; 0 for fish that never grow hungry.
    explicit Satiety(double hours) : hours(hours) {}

    void update(std::int64_t fedAt, std::int64_t now) { // unix seconds
        const double passed = std::min(static_cast<double>(now - fedAt) / 3600, hours);
        ratio = hours > 0 ? (hours - passed) / hours + pellets / double{FOOD_REQUIRED_TO_FILL} : 1;
    }
    void eat() { ++pellets; }
    void fill() { pellets = 0; } // what it ate counts as a meal now

    bool full() const { return ratio > 0.95; }
    bool mealIsComplete() const { return ratio > 1 - 1e-9; } // five fifths may fall a little short of a whole
    bool hungry() const { return ratio < 0.1; }
    bool shouldFeed() const { return ratio < 0.01; }

private:
    double hours;
    double ratio = 1;
    int pellets = 0;
};

} // namespace olvara
