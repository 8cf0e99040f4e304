#include "platform/graphics/VectorFont.h"

#include <algorithm>
#include <cmath>

namespace olvara {

namespace {

constexpr double kBolder = 1.0 / 24; // parts of the size
constexpr double kSlant = 0.2;
constexpr double kLargestLetter = 256; // pixels; larger ones are stretched
constexpr double kOutlineSteps = 8;    // outlines are drawn to the eighth of a pixel

} // namespace

VectorFont::VectorFont(Ref<Typeface> face, Ref<GlyphPages> pages, bool bold, bool italic)
    : typeface(std::move(face)), pages(std::move(pages)), bolder(bold && !typeface->isHeavy() ? kBolder : 0), slant(italic ? kSlant : 0) {}

double VectorFont::advance(char32_t letter, double size) const {
    const double plain = typeface->advance(letter);
    return (plain > 0 ? plain + bolder : 0) * size;
}

Glyph VectorFont::glyph(char32_t letter, double size, double pixelsPerUnit, const Outline& outline) {
    Glyph glyph{.texture = {}, .advance = advance(letter, size)};
    if (!(size * pixelsPerUnit > 0))
        return glyph;

    // Sizes between whole pixels, as they come while a text grows, share the nearest one.
    const int pixels = static_cast<int>(std::lround(std::clamp(size * pixelsPerUnit, 1.0, kLargestLetter)));
    const double unitsPerPixel = size / pixels;
    const Drawn& picture = drawn(letter, pixels, {.spread = outline.spread / unitsPerPixel, .soft = outline.soft / unitsPerPixel});
    if (picture.texture) {
        glyph.texture = picture.texture;
        glyph.x = picture.left * unitsPerPixel;
        glyph.y = picture.top * unitsPerPixel;
        glyph.width = picture.texture->width * unitsPerPixel;
        glyph.height = picture.texture->height * unitsPerPixel;
    }
    return glyph;
}

const VectorFont::Drawn& VectorFont::drawn(char32_t letter, int pixels, const Outline& outline) {
    if (round != pages->round()) {
        letters.clear();
        round = pages->round();
    }
    const auto steps = [](double length) {
        return static_cast<std::uint64_t>(std::clamp(std::round(length * kOutlineSteps), 0.0, 1023.0));
    };
    const std::uint64_t spread = steps(outline.spread), soft = steps(outline.soft);
    const std::uint64_t key = static_cast<std::uint64_t>(letter) << 32 | static_cast<std::uint64_t>(pixels) << 20 | spread << 10 | soft;
    const auto [known, isNew] = letters.try_emplace(key);
    if (!isNew)
        return known->second;

    const GlyphMask mask = typeface->draw(letter, {.size = static_cast<double>(pixels),
                                                   .bolder = bolder * pixels,
                                                   .slant = slant,
                                                   .widened = static_cast<double>(spread) / kOutlineSteps,
                                                   .softened = static_cast<double>(soft) / kOutlineSteps});
    Drawn picture;
    if (!mask.cover.empty())
        picture = {pages->add(mask), mask.left - 1.0, mask.top - 1.0}; // with the clear pixels around it
    return known->second = std::move(picture);
}

} // namespace olvara
