#pragma once

#include "platform/display/Quad.h"

#include <array>
#include <vector>

namespace olvara {

// A picture whose borders keep their size while its middle stretches. Setting width or height changes the own size, not
// the scale. With two positions only (top and bottom) it is cut into three slices above each other.
class SliceImage : public Quad {
public:
    SliceImage(Ref<Texture> texture, const Rectangle& centre); // an empty centre: all of it stretches
    SliceImage(Ref<Texture> texture, double first, double second, bool vertical = true);

    void setTexture(Ref<Texture> texture); // keeps the size and the centre

    void setWidth(double width) override;
    void setHeight(double height) override;
    void draw(Canvas& canvas, const DrawState& state) override;

private:
    // A piece of the picture; row and column count from 0, the middle ones stretch.
    struct Piece {
        Ref<Texture> texture;
        int column, row;
    };

    // Where the picture is cut along an axis: 0, start and end of the middle, full length.
    using Cuts = std::array<double, 4>;
    static Cuts stretched(const Cuts& cuts, double length);

    Ref<Texture> shown;
    Rectangle centre;
    Cuts across{}, down{};
    std::vector<Piece> pieces;
};

} // namespace olvara
