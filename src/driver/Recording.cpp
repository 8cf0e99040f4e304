#include "driver/Recording.h"

#include "platform/sound/Listener.h"
#include "platform/sound/Mp3.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <stdexcept>

namespace olvara {

namespace {

constexpr int kHeader = 44; // bytes
constexpr int kPair = 4;    // bytes of a sample on the left and one on the right

template <typename Number> void write(std::ofstream& file, Number number) {
    file.write(reinterpret_cast<const char*>(&number), sizeof number);
}

} // namespace

Recording::Recording(const std::string& path) : file(path, std::ios::binary) {
    writeHeader();
    if (!file)
        throw std::runtime_error("can't write " + path);
    sendSoundTo([this](std::span<const float> samples) { take(samples); });
}

Recording::~Recording() {
    sendSoundTo({});
    file.seekp(0);
    writeHeader(); // now the length is known
}

void Recording::writeHeader() {
    file << "RIFF";
    write<std::uint32_t>(file, bytes + kHeader - 8);
    file << "WAVEfmt ";
    write<std::uint32_t>(file, 16);
    for (const std::uint16_t word : {1, 2}) // plain samples, two sides
        write(file, word);
    write<std::uint32_t>(file, kSamplesPerSecond);
    write<std::uint32_t>(file, kSamplesPerSecond * kPair);
    for (const std::uint16_t word : {kPair, 16})
        write(file, word);
    file << "data";
    write(file, bytes);
}

void Recording::take(std::span<const float> samples) {
    for (const float sample : samples)
        write(file, static_cast<std::int16_t>(std::lround(std::clamp(sample, -1.0f, 1.0f) * 32767)));
    bytes += static_cast<std::uint32_t>(samples.size_bytes() / 2);
}

} // namespace olvara
