#pragma once

#include "platform/graphics/Fonts.h"

#include <unordered_map>

namespace olvara {

// Letters cut from a sheet, in the common description: <font><chars><char id x y width height xoffset yoffset xadvance/>.
class BitmapFont : public Font {
public:
    BitmapFont(const Texture& sheet, std::string_view description); // throws DecodeError

    Glyph glyph(char32_t letter, double size, double pixelsPerUnit, const Outline& outline) override;
    double advance(char32_t letter, double size) const override;
    double kerning(char32_t left, char32_t right, double size) const override;
    double ascent(double size) const override { return baseLine * size; }
    double lineHeight(double size) const override { return line * size; }
    bool coloured() const override { return true; }

private:
    // All lengths are in parts of the font's size.
    std::unordered_map<char32_t, Glyph> letters;
    std::unordered_map<std::uint64_t, double> kernings;
    double baseLine = 0, line = 0;
};

} // namespace olvara
