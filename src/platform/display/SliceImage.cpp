#include "platform/display/SliceImage.h"

#include "platform/display/Corners.h"

namespace olvara {

namespace {

constexpr double kAll = 1e9; // longer than any picture

Rectangle middleBetween(double first, double second, bool vertical) {
    return vertical ? Rectangle{0, first, kAll, second - first} : Rectangle{first, 0, second - first, kAll};
}

// The part of the page that a stretched piece shows. Its edges run through the middle of its outer pixels: smoothing would
// draw the colours beside it out into it.
PagePart stretchedPart(const Texture& texture, const Rectangle& place) {
    const PagePart part = texture.onCard();
    const float x = place.width > texture.width ? 0.5f / static_cast<float>(part.page->width) : 0;
    const float y = place.height > texture.height ? 0.5f / static_cast<float>(part.page->height) : 0;
    return {part.page, part.u0 + x, part.v0 + y, part.u1 - x, part.v1 - y};
}

} // namespace

SliceImage::SliceImage(Ref<Texture> texture, const Rectangle& centre)
    : Quad(texture ? texture->width : 0, texture ? texture->height : 0), centre(centre) {
    setTexture(std::move(texture));
}

SliceImage::SliceImage(Ref<Texture> texture, double first, double second, bool vertical)
    : SliceImage(std::move(texture), middleBetween(first, second, vertical)) {}

void SliceImage::setTexture(Ref<Texture> texture) {
    shown = std::move(texture);
    pieces.clear();
    if (!shown)
        return;

    const Rectangle whole{0, 0, shown->width, shown->height};
    const Rectangle middle = centre.empty() ? whole : centre.intersectedWith(whole);
    across = {0, middle.x, middle.right(), whole.width};
    down = {0, middle.y, middle.bottom(), whole.height};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            const Rectangle piece{across[column], down[row], across[column + 1] - across[column], down[row + 1] - down[row]};
            if (!piece.empty())
                pieces.push_back({shown->part(piece), column, row});
        }
}

void SliceImage::setWidth(double width) { setSize(ownLength(width, scaleX()), ownHeight); }
void SliceImage::setHeight(double height) { setSize(ownWidth, ownLength(height, scaleY())); }

// The same cuts on a longer or shorter picture. The borders keep their size; where there is no room for both, they share.
SliceImage::Cuts SliceImage::stretched(const Cuts& cuts, double length) {
    const double first = cuts[1], last = cuts[3] - cuts[2];
    const double part = first + last > length ? length / (first + last) : 1;
    return {0, first * part, length - last * part, length};
}

void SliceImage::draw(Canvas& canvas, const DrawState& state) {
    const Cuts columns = stretched(across, ownWidth), rows = stretched(down, ownHeight);
    const std::uint32_t colour = vertexColour(rgb, state.alpha);
    for (const Piece& piece : pieces) {
        const double x = columns[piece.column], y = rows[piece.row];
        const Rectangle place{x, y, columns[piece.column + 1] - x, rows[piece.row + 1] - y};
        const Texture& texture = *piece.texture;
        drawQuad(canvas, stretchedPart(texture, place), state.toPixels, coveredPart(place, texture), colour);
    }
}

} // namespace olvara
