#pragma once

#include "platform/value/Value.h"

#include <span>
#include <stdexcept>

namespace olvara {

// Data from outside that can't be read; the message says what is wrong and where.
class DecodeError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// Lists and objects lie in one another at most this deep, in every format.
constexpr int kDeepestData = 64;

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
