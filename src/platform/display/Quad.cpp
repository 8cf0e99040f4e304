#include "platform/display/Quad.h"

#include "platform/display/Corners.h"

namespace olvara {

Quad::Quad(double width, double height, std::uint32_t rgb) : ownWidth(width), ownHeight(height), rgb(rgb) {}

void Quad::draw(Canvas& canvas, const DrawState& state) {
    drawQuad(canvas, whitePart(canvas), state.toPixels, ownBounds(), vertexColour(rgb, state.alpha));
}

} // namespace olvara
