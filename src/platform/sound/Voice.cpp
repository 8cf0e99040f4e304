#include "platform/sound/Voice.h"

namespace olvara {

Voice::Voice(std::shared_ptr<const Mp3> sound, double from, int plays, double volume, bool audible)
    : position(from), volume(volume), mp3(std::move(sound)), from(from), playsLeft(plays) {
    if (!audible)
        return;
    reader = std::make_unique<Mp3Reader>(mp3);
    reader->seek(from);
}

void Voice::mixInto(std::span<float> samples) {
    decoded.resize(samples.size());
    const auto loudness = static_cast<float>(volume.load());
    std::size_t mixed = 0;
    while (mixed < samples.size() && !over) {
        const std::span<float> room = std::span(decoded).subspan(mixed);
        const std::size_t count = reader->read(room);
        for (std::size_t i = 0; i < count; ++i)
            samples[mixed + i] += room[i] * loudness;
        mixed += count;

        const bool isBroken = count == 0 && position == from; // a whole play without a sound
        position = position + count / 2 * 1000.0 / kSamplesPerSecond;
        if (isBroken)
            over = true;
        else if (count < room.size() && startAgain())
            reader->seek(from);
    }
}

void Voice::skip(double milliseconds) {
    while (!over) {
        const double left = mp3->length - position;
        if (milliseconds < left) {
            position = position + milliseconds;
            return;
        }
        milliseconds -= left;
        startAgain();
    }
}

bool Voice::startAgain() {
    if (--playsLeft <= 0) {
        over = true;
        return false;
    }
    position = from;
    return true;
}

} // namespace olvara
