#pragma once

#include <cstdint>
#include <fstream>
#include <span>
#include <string>

namespace olvara {

// Writes what is heard in the game's time into a WAV file, as long as it lives.
class Recording {
public:
    explicit Recording(const std::string& file); // throws std::runtime_error
    ~Recording();
    Recording(const Recording&) = delete;
    Recording& operator=(const Recording&) = delete;

private:
    void writeHeader();
    void take(std::span<const float> samples);

    std::ofstream file;
    std::uint32_t bytes = 0; // of sound
};

} // namespace olvara
