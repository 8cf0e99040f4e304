#pragma once

#include <algorithm>
#include <cmath>
#include <span>

namespace olvara {

// Keeps many sounds at once from being cut off at the sound card's limit, which crackles: a loud moment turns everything down at
// once, and it comes back slowly.
class Limiter {
public:
    static constexpr float kCeiling = 0.97f;

    // Left and right in turn.
    void apply(std::span<float> samples) {
        for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
            const float loudest = std::max(std::abs(samples[i]), std::abs(samples[i + 1]));
            peak = std::max({loudest, peak * kRelease, kCeiling});
            samples[i] *= kCeiling / peak;
            samples[i + 1] *= kCeiling / peak;
        }
    }

private:
    static constexpr float kRelease = 0.99993f; // with each of 44100 samples a second: half of it is back after a quarter of one
    float peak = kCeiling;
};

} // namespace olvara
