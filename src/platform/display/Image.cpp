#include "platform/display/Image.h"

#include "platform/display/Corners.h"

#include <algorithm>
#include <cmath>

namespace olvara {

namespace {

// A stretch of a way that counts from 0 to 1.
struct Stretch {
    double from = 0, to = 1;
};

// The stretch on which a number that runs from one end to the other stays between the limits.
Stretch stretchWithin(double start, double end, double lowest, double highest) {
    if (start == end)
        return {};
    double from = (lowest - start) / (end - start), to = (highest - start) / (end - start);
    if (from > to)
        std::swap(from, to);
    return {std::clamp(from, 0.0, 1.0), std::clamp(to, 0.0, 1.0)};
}

// A point between four corners, given by how far across and how far down it lies.
Point between(const std::array<Point, 4>& corners, double across, double down) {
    const Point top = corners[0] * (1 - across) + corners[1] * across;
    const Point bottom = corners[2] * (1 - across) + corners[3] * across;
    return top * (1 - down) + bottom * down;
}

} // namespace

Image::Image(Ref<Texture> texture) : Quad(0, 0), shown(std::move(texture)) { takeNaturalSize(); }
Image::~Image() = default;

void Image::setTexture(Ref<Texture> texture) {
    const bool wasEmpty = !shown && ownWidth == 0 && ownHeight == 0;
    shown = std::move(texture);
    if (wasEmpty)
        takeNaturalSize();
}

void Image::takeNaturalSize() { setSize(shown ? shown->width : 0, shown ? shown->height : 0); }

void Image::setCorners(const std::array<Point, 4>& corners) { shownPart = std::make_unique<std::array<Point, 4>>(corners); }

void Image::draw(Canvas& canvas, const DrawState& state) {
    if (!shown)
        return;
    if (shownPart)
        drawPart(canvas, state);
    else
        drawTexture(canvas, state.toPixels, *shown, {0, 0, ownWidth, ownHeight}, vertexColour(rgb, state.alpha), how);
}

void Image::drawPart(Canvas& canvas, const DrawState& state) const {
    // Only what has pixels is drawn: beyond it the page shows other pictures, or the same again if it repeats.
    const Texture& texture = *shown;
    const std::array<Point, 4>& part = *shownPart;
    const Rectangle& filled = texture.filled;
    const double width = texture.width, height = texture.height;
    const Rectangle limits{filled.x / width, filled.y / height, filled.width / width, filled.height / height};
    const bool repeats = texture.page->repeats;
    const Stretch across = repeats ? Stretch{} : stretchWithin(part[0].x, part[1].x, limits.x, limits.right());
    const Stretch down = repeats ? Stretch{} : stretchWithin(part[0].y, part[2].y, limits.y, limits.bottom());

    const std::uint32_t colour = vertexColour(rgb, state.alpha);
    const PagePart onCard = texture.onCard();
    Vertex* corner = canvas.addQuad(*onCard.page, how);
    for (const double y : {down.from, down.to})
        for (const double x : {across.from, across.to}) {
            const Point place = state.toPixels.apply({x * ownWidth, y * ownHeight});
            const Point onPicture = between(part, x, y);
            *corner++ = {static_cast<float>(place.x), static_cast<float>(place.y),
                         static_cast<float>(std::lerp(onCard.u0, onCard.u1, (onPicture.x - limits.x) / limits.width)),
                         static_cast<float>(std::lerp(onCard.v0, onCard.v1, (onPicture.y - limits.y) / limits.height)), colour};
        }
}

} // namespace olvara
