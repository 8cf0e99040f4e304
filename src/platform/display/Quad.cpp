#include "platform/display/Quad.h"

#include "platform/display/Corners.h"

namespace olvara {

Quad::Quad(double width, double height, std::uint32_t rgb) : ownWidth(width), ownHeight(height), rgb(rgb) {}

void Quad::draw(Canvas& canvas, const DrawState& state) {
    writeCorners(canvas.addQuads(canvas.whitePage(), 1), state.toPixels, ownBounds(), {0.5f, 0.5f, 0.5f, 0.5f},
                 vertexColour(rgb, state.alpha));
}

} // namespace olvara
