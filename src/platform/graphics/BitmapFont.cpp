#include "platform/graphics/BitmapFont.h"

#include "platform/value/DecodeError.h"

#include <pugixml.hpp>

#include <cmath>

namespace olvara {

namespace {

constexpr double kBaseLine = 0.8; // of the line's height, where the description doesn't say

std::uint64_t pairOf(char32_t left, char32_t right) { return static_cast<std::uint64_t>(left) << 32 | right; }

} // namespace

BitmapFont::BitmapFont(const Texture& sheet, std::string_view description) {
    pugi::xml_document document;
    const pugi::xml_parse_result read = document.load_buffer(description.data(), description.size());
    const pugi::xml_node root = document.child("font");
    if (!read || !root)
        throw DecodeError("bitmap font: " + std::string(read ? "no <font>" : read.description()));

    const pugi::xml_node common = root.child("common");
    const double lineUnits = common.attribute("lineHeight").as_double();
    const double size = std::abs(root.child("info").attribute("size").as_double(lineUnits));
    if (!(size > 0))
        throw DecodeError("bitmap font: neither a size nor the height of its lines");
    line = (lineUnits > 0 ? lineUnits : size) / size;
    baseLine = common.attribute("base").as_double(line * size * kBaseLine) / size;

    const Rectangle whole{0, 0, sheet.width, sheet.height};
    for (const pugi::xml_node& node : root.child("chars").children("char")) {
        const auto number = [&node](const char* name) { return node.attribute(name).as_double(); };
        const Rectangle place{number("x"), number("y"), number("width"), number("height")};
        Glyph glyph{.texture = {},
                    .x = number("xoffset") / size,
                    .y = number("yoffset") / size - baseLine,
                    .width = place.width / size,
                    .height = place.height / size,
                    .advance = number("xadvance") / size};
        if (!place.empty()) {
            if (!whole.contains(place))
                throw DecodeError("bitmap font: letter " + std::string(node.attribute("id").as_string()) + " lies outside its sheet");
            glyph.texture = sheet.part(place);
        }
        letters[node.attribute("id").as_uint()] = std::move(glyph);
    }
    for (const pugi::xml_node& node : root.child("kernings").children("kerning"))
        kernings[pairOf(node.attribute("first").as_uint(), node.attribute("second").as_uint())] =
            node.attribute("amount").as_double() / size;
}

Glyph BitmapFont::glyph(char32_t letter, double size, double, const Outline&) {
    const auto found = letters.find(letter);
    if (found == letters.end())
        return {};
    Glyph glyph = found->second;
    for (double* length : {&glyph.x, &glyph.y, &glyph.width, &glyph.height, &glyph.advance})
        *length *= size;
    return glyph;
}

double BitmapFont::advance(char32_t letter, double size) const {
    const auto found = letters.find(letter);
    return found == letters.end() ? 0 : found->second.advance * size;
}

double BitmapFont::kerning(char32_t left, char32_t right, double size) const {
    const auto found = kernings.find(pairOf(left, right));
    return found == kernings.end() ? 0 : found->second * size;
}

} // namespace olvara
