#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace olvara {

// The colour that a text like "#FFC630" spells: 0xRRGGBB. Nothing for any other text.
std::optional<std::uint32_t> colourFromText(std::string_view text);

} // namespace olvara
