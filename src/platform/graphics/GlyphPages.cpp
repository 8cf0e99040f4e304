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

// A page that takes letters in rows, each as high as its highest.
class GlyphPages::Page : public TexturePage {
public:
    Page(Surface& surface, int width, int height) : TexturePage(surface, make<Picture>(width, height)) {}

    bool hasRoom(int wide, int high) const {
        return (penX + wide <= width && penY + std::max(high, rowHeight) <= height) ||
               (wide <= width && penY + rowHeight + high <= height);
    }

    // The upper left corner of free room. Call it only where there is room.
    PixelRectangle take(int wide, int high) {
        if (penX + wide > width) {
            penX = 0;
            penY += rowHeight;
            rowHeight = 0;
        }
        const PixelRectangle place{penX, penY, wide, high};
        penX += wide;
        rowHeight = std::max(rowHeight, high);
        firstChanged = std::min(firstChanged, place.y);
        endOfChanged = std::max(endOfChanged, place.y + high);
        return place;
    }

    unsigned glName() const override {
        if (name != 0 && firstChanged < endOfChanged)
            surface.get()->card()->changeRows(name, width, firstChanged, endOfChanged - firstChanged,
                                              &pixels->pixels[static_cast<std::size_t>(4) * width * firstChanged]);
        firstChanged = height;
        endOfChanged = 0;
        return TexturePage::glName();
    }

private:
    int penX = 0, penY = 0, rowHeight = 0;
    mutable int firstChanged = height, endOfChanged = 0; // rows that the graphics card doesn't know yet
};

GlyphPages::GlyphPages(Surface& surface) : surface(surface) {}

GlyphPages::~GlyphPages() = default;

GlyphPages::Page& GlyphPages::pageFor(int width, int height) {
    for (const Ref<Page>& page : pages)
        if (page->hasRoom(width, height))
            return *page;
    if (pages.size() >= kMostPages) {
        pages.clear(); // texts on screen hold theirs
        ++clearings;
    }
    return *pages.emplace_back(make<Page>(surface, std::max(width, kPageSide), std::max(height, kPageSide)));
}

Ref<Texture> GlyphPages::add(const GlyphMask& mask) {
    const int width = mask.width + 2 * kGap, height = mask.height + 2 * kGap;
    Page& page = pageFor(width, height);
    const PixelRectangle place = page.take(width, height);
    for (int y = 0; y < mask.height; ++y)
        for (int x = 0; x < mask.width; ++x) {
            const std::size_t pixel = static_cast<std::size_t>(place.y + kGap + y) * page.width + place.x + kGap + x;
            std::fill_n(&page.picture()->pixels[4 * pixel], 4, mask.cover[static_cast<std::size_t>(y) * mask.width + x]);
        }
    return make<Texture>(Ref<TexturePage>(&page), "", Rectangle{place.x + 0.0, place.y + 0.0, width + 0.0, height + 0.0});
}

} // namespace olvara
