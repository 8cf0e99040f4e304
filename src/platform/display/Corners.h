#pragma once

#include "platform/display/DisplayObject.h"

namespace olvara {

// Where a picture lies on its page, from 0 to 1.
struct PagePart {
    float u0, v0, u1, v1;
};

inline PagePart partOf(const Texture& texture) { return {texture.u0, texture.v0, texture.u1, texture.v1}; }
inline constexpr PagePart kWhitePart{0.5f, 0.5f, 0.5f, 0.5f}; // of the canvas's white page

// Draws a part of a page over a rectangle that stands in the picture as the matrix says.
inline void drawQuad(Canvas& canvas, const TexturePage& page, const PagePart& part, const Matrix& toPixels, const Rectangle& place,
                     std::uint32_t colour, Blend blend = Blend::normal) {
    const Matrix& m = toPixels;
    const auto x = static_cast<float>(m.a * place.x + m.c * place.y + m.tx);
    const auto y = static_cast<float>(m.b * place.x + m.d * place.y + m.ty);
    const auto acrossX = static_cast<float>(m.a * place.width), acrossY = static_cast<float>(m.b * place.width);
    const auto downX = static_cast<float>(m.c * place.height), downY = static_cast<float>(m.d * place.height);
    Vertex* const corners = canvas.addQuads(page, 1, blend);
    corners[0] = {x, y, part.u0, part.v0, colour};
    corners[1] = {x + acrossX, y + acrossY, part.u1, part.v0, colour};
    corners[2] = {x + downX, y + downY, part.u0, part.v1, colour};
    corners[3] = {x + acrossX + downX, y + acrossY + downY, part.u1, part.v1, colour};
}

// The part of a place that a texture covers when it is stretched over it: empty borders were cut away.
inline Rectangle coveredPart(const Rectangle& place, const Texture& texture) {
    const double stretchX = place.width / texture.width, stretchY = place.height / texture.height;
    const Rectangle& filled = texture.filled;
    return {place.x + filled.x * stretchX, place.y + filled.y * stretchY, filled.width * stretchX, filled.height * stretchY};
}

// Draws a texture stretched over a place.
inline void drawTexture(Canvas& canvas, const Matrix& toPixels, const Texture& texture, const Rectangle& place,
                        std::uint32_t colour, Blend blend = Blend::normal) {
    drawQuad(canvas, *texture.page, partOf(texture), toPixels, coveredPart(place, texture), colour, blend);
}

} // namespace olvara
