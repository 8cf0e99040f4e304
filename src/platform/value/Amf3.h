#pragma once

#include "platform/value/DecodeError.h"
#include "platform/value/Value.h"

#include <span>

namespace olvara {

// The binary format of game data, stored state and remote calls. Whole numbers beyond 29 bits travel as reals; holes,
// absent values and handles as "undefined". Throws std::invalid_argument for data that lies too deep or in itself.
Bytes encodeAmf3(const Value& value);

// Reads one value and the number of bytes it took. Throws DecodeError; lengths, references and depth are checked.
struct Amf3Result {
    Value value;
    std::size_t length;
};
Amf3Result decodeAmf3(std::span<const std::uint8_t> data);

// The same for several values that share a limit: repeated references make large values of few bytes.
constexpr std::size_t kMostDecodedMemory = 256u << 20;
Amf3Result decodeAmf3(std::span<const std::uint8_t> data, std::size_t& memoryLeft);

} // namespace olvara
