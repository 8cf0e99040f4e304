#include "platform/value/ByteReader.h"

namespace olvara {

std::uint64_t ByteReader::number(int bytes) {
    std::uint64_t number = 0;
    for (const std::uint8_t part : take(static_cast<std::size_t>(bytes)))
        number = number << 8 | part;
    return number;
}

std::span<const std::uint8_t> ByteReader::take(std::size_t bytes) {
    if (bytes > left())
        fail("ends " + std::to_string(bytes - left()) + " bytes too early");
    const auto taken = data.subspan(place, bytes);
    place += bytes;
    return taken;
}

std::string_view ByteReader::text(std::size_t bytes) {
    const auto taken = take(bytes);
    return {reinterpret_cast<const char*>(taken.data()), taken.size()};
}

void ByteReader::fail(const std::string& message) const {
    throw DecodeError(std::string(format) + ", byte " + std::to_string(place) + ": " + message);
}

} // namespace olvara
