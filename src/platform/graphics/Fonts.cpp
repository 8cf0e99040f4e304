#include "platform/graphics/Fonts.h"

#include "platform/graphics/BitmapFont.h"
#include "platform/graphics/VectorFont.h"

#include <array>
#include <map>

namespace olvara {

namespace {

// Letters that have sizes but no pictures.
class BareFont : public Font {
public:
    Glyph glyph(char32_t letter, double size, double, const Outline&) override { return {.texture = {}, .advance = advance(letter, size)}; }
    double advance(char32_t, double size) const override { return size * 0.6; }
    double kerning(char32_t, char32_t, double) const override { return 0; }
    double ascent(double size) const override { return size * 0.9; }
    double lineHeight(double size) const override { return size * 1.2; }
};

} // namespace

struct Fonts::Inside {
    explicit Inside(Surface& surface) : pages(make<GlyphPages>(surface)) {}

    // Plain, bold, italic, both. A bitmap font is the same in all.
    using Styles = std::array<Ref<Font>, 4>;

    Ref<GlyphPages> pages;
    std::map<std::string, Styles, std::less<>> fonts;
    Styles otherwise;
};

Fonts::Fonts(Surface& surface) : inside(std::make_unique<Inside>(surface)) { inside->otherwise.fill(make<BareFont>()); }

Fonts::~Fonts() = default;

void Fonts::addVector(std::string name, Bytes file) {
    const Ref<Typeface> typeface = make<Typeface>(std::move(file));
    Inside::Styles styles;
    for (int style = 0; style < 4; ++style)
        styles[style] = make<VectorFont>(typeface, inside->pages, style & 1, style & 2);
    if (as<BareFont>(inside->otherwise[0]))
        inside->otherwise = styles;
    inside->fonts[std::move(name)] = std::move(styles);
}

void Fonts::addBitmap(std::string name, Ref<Texture> letters, std::string_view description) {
    const Ref<Font> font = make<BitmapFont>(*letters, description);
    inside->fonts[std::move(name)].fill(font);
}

bool Fonts::has(std::string_view name) const { return inside->fonts.contains(name); }

Ref<Font> Fonts::find(std::string_view name, bool bold, bool italic) const {
    const auto found = inside->fonts.find(name);
    const Inside::Styles& styles = found == inside->fonts.end() ? inside->otherwise : found->second;
    return styles[(bold ? 1 : 0) + (italic ? 2 : 0)];
}

} // namespace olvara
