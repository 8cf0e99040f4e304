#pragma once

#include "platform/value/DecodeError.h"

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace olvara {

// Walks through binary data from outside and never beyond its end. Numbers have their highest byte first. Errors name
// the format and the place.
class ByteReader {
public:
    ByteReader(std::span<const std::uint8_t> data, std::string_view format) : data(data), format(format) {}

    std::size_t position() const { return place; }
    std::size_t left() const { return data.size() - place; }

    std::uint8_t byte() { return take(1)[0]; }
    std::uint64_t number(int bytes);
    std::span<const std::uint8_t> take(std::size_t bytes);
    std::string_view text(std::size_t bytes);
    void skip(std::size_t bytes) { take(bytes); }
    std::span<const std::uint8_t> rest() const { return data.subspan(place); }

    [[noreturn]] void fail(const std::string& message) const;

private:
    std::span<const std::uint8_t> data;
    std::string_view format;
    std::size_t place = 0;
};

} // namespace olvara
