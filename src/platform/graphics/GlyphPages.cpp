#include "platform/graphics/GlyphPages.h"

#include "platform/graphics/Card.h"
#include "platform/graphics/Surface.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr int kPageSide = 1024; // pixels
constexpr std::size_t kMostPages = 8;
constexpr int kGap =
    1; // clear pixels around each letter, so that its edges stay smooth where it isn't drawn pixel for pixel

} // namespace

// A page that takes letters.
class GlyphPages::Page : public TexturePage {
public:
    Page(Surface& surface, int width, int height) : TexturePage(surface, make<Picture>(width, height)), room(width, height) {}

    std::optional<PageRoom::Spot> take(int wide, int high) {
        const auto spot = room.take(wide, high);
        if (spot) {
            firstChanged = std::min(firstChanged, spot->y);
            endOfChanged = std::max(endOfChanged, spot->y + high);
        }
        return spot;
    }

    unsigned glName() const override {
        if (name != 0 && firstChanged < endOfChanged)
            surface.get()->card()->changePart(name, {0, firstChanged, width, endOfChanged - firstChanged},
                                              &pixels->pixels[static_cast<std::size_t>(4) * width * firstChanged]);
        firstChanged = height;
        endOfChanged = 0;
        return TexturePage::glName();
    }

private:
    PageRoom room;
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
        for (int x = 0; x < mask.width; ++x) {
            const std::size_t pixel = static_cast<std::size_t>(place.y + kGap + y) * page->width + place.x + kGap + x;
            std::fill_n(&page->picture()->pixels[4 * pixel], 4, mask.cover[static_cast<std::size_t>(y) * mask.width + x]);
        }
    return make<Texture>(page, "", Rectangle{place.x + 0.0, place.y + 0.0, width + 0.0, height + 0.0});
}

} // namespace olvara
