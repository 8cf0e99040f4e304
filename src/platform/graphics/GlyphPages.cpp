#include "platform/graphics/GlyphPages.h"

#include "platform/graphics/Card.h"
#include "platform/graphics/Surface.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr int kPageSide = 1024; // pixels
constexpr std::size_t kMostPages = 8;
constexpr int kGap = 1; // clear pixels around each letter: its edges stay smooth where it isn't drawn pixel for pixel

} // namespace

// A page that takes letters.
class GlyphPages::Page : public TexturePage {
public:
    Page(Surface& surface, int width, int height)
        : TexturePage(surface, width, height), room(width, height), cover(static_cast<std::size_t>(width) * height) {}

    std::optional<PageRoom::Spot> take(int wide, int high) {
        const auto spot = room.take(wide, high);
        if (spot) {
            firstChanged = std::min(firstChanged, spot->y);
            endOfChanged = std::max(endOfChanged, spot->y + high);
        }
        return spot;
    }

    std::uint8_t* pixelAt(int x, int y) { return &cover[static_cast<std::size_t>(y) * width + x]; }

    unsigned glName() const override {
        Surface* const owner = surface.get();
        if (!owner || !owner->card())
            return name;
        if (name == 0)
            name = owner->card()->makeTexture(width, height, cover.data(), false, Pixels::cover);
        else if (firstChanged < endOfChanged)
            owner->card()->changePart(name, {0, firstChanged, width, endOfChanged - firstChanged},
                                      &cover[static_cast<std::size_t>(width) * firstChanged], Pixels::cover);
        firstChanged = height;
        endOfChanged = 0;
        return name;
    }

private:
    PageRoom room;
    Bytes cover;
    mutable int firstChanged = height, endOfChanged = 0; // rows that the graphics card doesn't know yet
};

GlyphPages::GlyphPages(Surface& surface) : surface(surface) {}

GlyphPages::~GlyphPages() = default;

std::pair<Ref<GlyphPages::Page>, PageRoom::Spot> GlyphPages::roomFor(int width, int height) {
    for (const Ref<Page>& page : pages)
        if (const auto spot = page->take(width, height))
            return {page, *spot};
    if (pages.size() >= kMostPages) {
        pages.clear(); // texts on screen hold theirs
        ++clearings;
    }
    const Ref<Page>& page = pages.emplace_back(make<Page>(surface, std::max(width, kPageSide), std::max(height, kPageSide)));
    return {page, page->take(width, height).value()};
}

Ref<Texture> GlyphPages::add(const GlyphMask& mask) {
    const int width = mask.width + 2 * kGap, height = mask.height + 2 * kGap;
    const auto [page, place] = roomFor(width, height);
    for (int y = 0; y < mask.height; ++y)
        std::copy_n(&mask.cover[static_cast<std::size_t>(y) * mask.width], mask.width, page->pixelAt(place.x + kGap, place.y + kGap + y));
    return make<Texture>(page, "", Rectangle{place.x + 0.0, place.y + 0.0, width + 0.0, height + 0.0});
}

} // namespace olvara
