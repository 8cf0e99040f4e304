#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace olvara {

// What a fuzz target does with data that nobody made on purpose. Refusing it with a DecodeError is fine; a crash, a leak,
// any other error or endless work is not.
void fuzz(std::span<const std::uint8_t> data);

inline std::string_view textOf(std::span<const std::uint8_t> data) { return {reinterpret_cast<const char*>(data.data()), data.size()}; }

} // namespace olvara
