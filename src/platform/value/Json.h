#pragma once

#include "platform/value/Amf3.h"
#include "platform/value/Value.h"

namespace olvara {

std::string encodeJson(const Value& value, int indent = -1); // callbacks and handles are left out

// Throws DecodeError.
Value decodeJson(std::string_view text);

} // namespace olvara
