#pragma once

#include "platform/value/Value.h"

#include <cstdint>
#include <span>
#include <string_view>

namespace olvara {

// Puts binary data together; the counterpart of ByteReader.
class ByteWriter {
public:
    void byte(std::uint8_t byte) { bytes.push_back(byte); }
    void number(std::uint64_t number, int length) {
        while (length-- > 0)
            byte(static_cast<std::uint8_t>(number >> 8 * length));
    }
    void append(std::span<const std::uint8_t> data) { bytes.insert(bytes.end(), data.begin(), data.end()); }
    void append(std::string_view text) { bytes.insert(bytes.end(), text.begin(), text.end()); }

    Bytes bytes;
};

} // namespace olvara
