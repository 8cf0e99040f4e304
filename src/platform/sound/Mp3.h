#pragma once

#include "platform/value/Value.h"

#include <memory>
#include <span>
#include <vector>

namespace olvara {

// Everything is mixed at this rate, in pairs of samples: left and right.
inline constexpr int kSamplesPerSecond = 44100;

// An MP3 file in memory with the places of its frames, so that any number of readers can start anywhere in it.
struct Mp3 {
    explicit Mp3(Bytes file); // throws DecodeError

    const Bytes file;
    double length = 0; // milliseconds
    std::vector<long> framePlaces;
    long framesPerPlace = 1;
};

// Decodes an MP3 while it is played.
class Mp3Reader {
public:
    explicit Mp3Reader(std::shared_ptr<const Mp3> mp3);
    ~Mp3Reader();

    void seek(double milliseconds);
    std::size_t read(std::span<float> samples); // how many there were; fewer than asked for only at the end

private:
    struct Decoder;
    friend struct Mp3;
    std::shared_ptr<const Mp3> mp3;
    std::unique_ptr<Decoder> decoder;
};

} // namespace olvara
