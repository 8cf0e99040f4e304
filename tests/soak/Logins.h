#pragma once

#include <filesystem>

namespace olvara::soak {

// What came of them.
struct Visits {
    int lost = 0, doubled = 0, others = 0;
};

// Lets so many players walk through logins, each by a seed of its own from the first one on. Where something falls out, their last steps
// are told.
Visits visit(int players, unsigned firstSeed, const std::filesystem::path& folder);

} // namespace olvara::soak
