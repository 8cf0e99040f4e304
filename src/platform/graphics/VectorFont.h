#pragma once

#include "platform/graphics/Fonts.h"
#include "platform/graphics/Typeface.h"

#include <unordered_map>

namespace olvara {

// A typeface in one style. It draws each letter once for each size and outline that is asked for.
class VectorFont : public Font {
public:
    VectorFont(Ref<Typeface> typeface, Ref<GlyphPages> pages, bool bold, bool italic);

    Glyph glyph(char32_t letter, double size, double pixelsPerUnit, const Outline& outline) override;
    double advance(char32_t letter, double size) const override;
    double kerning(char32_t left, char32_t right, double size) const override { return typeface->kerning(left, right) * size; }
    double ascent(double size) const override { return typeface->ascent() * size; }
    double lineHeight(double size) const override { return typeface->lineHeight() * size; }

private:
    struct Drawn {
        Ref<Texture> texture;     // none for a space
        double left = 0, top = 0; // pixels
    };
    const Drawn& drawn(char32_t letter, int pixels, const Outline& outlinePixels);

    const Ref<Typeface> typeface;
    const Ref<GlyphPages> pages;
    const double bolder, slant; // in parts of the size
    std::unordered_map<std::uint64_t, Drawn> letters;
    int round = 0; // of the pages
};

} // namespace olvara
