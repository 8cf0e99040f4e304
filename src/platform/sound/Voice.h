#pragma once

#include "platform/sound/Mp3.h"

#include <atomic>
#include <memory>
#include <span>

namespace olvara {

// A sound on its way through a channel, moved on either by the samples that the sound card takes or by the clock. The
// game reads it while the card's own thread moves it.
class Voice {
public:
    Voice(std::shared_ptr<const Mp3> mp3, double from, int plays, double volume, bool audible);

    void mixInto(std::span<float> samples); // adds the next ones
    void skip(double milliseconds);         // the same without a sound card

    std::atomic<double> position; // milliseconds in the sound
    std::atomic<double> volume;
    std::atomic<bool> over = false;

private:
    bool startAgain(); // false after the last play

    const std::shared_ptr<const Mp3> mp3;
    const double from;
    int playsLeft;
    std::unique_ptr<Mp3Reader> reader; // none without a sound card
    std::vector<float> decoded;
};

} // namespace olvara
