#pragma once

#include "tests/soak/Till.h"

#include <set>
#include <vector>

namespace olvara::soak {

// Adds up what the till says: everything sure must be there, and of the rest each thing wholly or not at all.
class Audit {
public:
    explicit Audit(Till& till) : till(till) {}

    void startFrom(const Wealth& has); // whatever was written before
    void read();                       // what has been written since the last look
    bool agrees(const Wealth& has) const;

    bool hasDoubts() const { return !unsure.empty(); }
    const Wealth& due() const { return sure; }
    int purchases() const { return static_cast<int>(orders.size()); }

private:
    Till& till;
    int next = 0; // slip
    std::set<std::uint64_t> orders;
    Wealth sure{};
    std::vector<Wealth> unsure;
};

} // namespace olvara::soak
