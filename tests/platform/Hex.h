#pragma once

#include "platform/value/Value.h"

#include <string>
#include <string_view>

namespace olvara {

// The bytes that a row of hexadecimal digits spells.
inline Bytes fromHex(std::string_view digits) {
    Bytes bytes;
    for (std::size_t i = 0; i + 1 < digits.size(); i += 2)
        bytes.push_back(static_cast<std::uint8_t>(std::stoi(std::string(digits.substr(i, 2)), nullptr, 16)));
    return bytes;
}

} // namespace olvara
