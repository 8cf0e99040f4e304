#include "platform/base/Colour.h"

#include <charconv>

namespace olvara {

std::optional<std::uint32_t> colourFromText(std::string_view text) {
    std::uint32_t rgb = 0;
    if (text.size() != 7 || text[0] != '#')
        return std::nullopt;
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + 7, rgb, 16);
    if (error != std::errc() || end != text.data() + 7)
        return std::nullopt;
    return rgb;
}

} // namespace olvara
