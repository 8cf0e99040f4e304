#pragma once

#include "platform/display/DisplayObject.h"

namespace olvara {

// A plain coloured rectangle. With alpha 0 it still takes touches.
class Quad : public DisplayObject {
public:
    Quad(double width, double height, std::uint32_t rgb = 0xFFFFFF);

    void setSize(double width, double height) { ownWidth = width, ownHeight = height; } // own size; the scale stays
    void setColour(std::uint32_t colour) { rgb = colour; }

    Rectangle ownBounds() const override { return {0, 0, ownWidth, ownHeight}; }
    void draw(Canvas& canvas, const DrawState& state) override;

protected:
    double ownWidth, ownHeight;
    std::uint32_t rgb; // of an image: what its texture is multiplied by
};

} // namespace olvara
