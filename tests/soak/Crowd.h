#pragma once

#include <filesystem>
#include <functional>
#include <map>

namespace olvara::soak {

// Players side by side, each in a process of his own, with a seed and a folder of his own.
struct Crowd {
    static constexpr int kWell = 0, kCrash = 100;            // results that all players know
    static constexpr const char* kSteps = "steps.txt"; // in the folder: what a player did when

    std::filesystem::path folder;
    std::function<int(unsigned seed, const std::filesystem::path& folder)> play; // gives a result

    // How many came to which result. Where it isn't a good one, the seed and the last steps are told.
    std::map<int, int> letPlay(int players, unsigned firstSeed) const;
};

} // namespace olvara::soak
