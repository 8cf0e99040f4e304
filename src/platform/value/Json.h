#pragma once

#include "platform/value/DecodeError.h"
#include "platform/value/Value.h"

#include <span>

namespace olvara {

// Bytes, callbacks and handles are left out; a hole becomes null. Throws std::invalid_argument for data that lies too deep.
std::string encodeJson(const Value& value, int indent = -1);

// Throws DecodeError.
Value decodeJson(std::string_view text);
Value decodeJson(std::span<const std::uint8_t> file);

} // namespace olvara
