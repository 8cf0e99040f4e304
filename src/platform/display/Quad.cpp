#include "platform/display/Quad.h"

#include "platform/display/Corners.h"

namespace olvara {

Quad::Quad(double width, double height, std::uint32_t rgb) : ownWidth(width), ownHeight(height), rgb(rgb) {}

void Quad::draw(Canvas& canvas, const DrawState& state) {
    drawQuad(canvas, canvas.whitePage(), kWhitePart, state.toPixels, ownBounds(), vertexColour(rgb, state.alpha));
}

} // namespace olvara
