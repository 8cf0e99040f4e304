#pragma once

#include "platform/display/Quad.h"

#include <array>

namespace olvara {

// Shows a texture. Its colour tints it (white leaves it as it is).
class Image : public Quad {
public:
    explicit Image(Ref<Texture> texture); // nothing: an empty image of size 0
    ~Image() override;

    const Ref<Texture>& texture() const { return shown; }
    void setTexture(Ref<Texture> texture); // keeps the shown size; an empty image takes the natural one
    void takeNaturalSize();                // own size as the texture says; the scale stays

    // Texture coordinates of the corners (upper left, upper right, lower left, lower right), from 0 to 1 over the
    // texture's own picture, in an atlas too; beyond 1 a repeating page shows again.
    void setCorners(const std::array<Point, 4>& corners);
    void setBlend(Blend blend) { how = blend; }

    void draw(Canvas& canvas, const DrawState& state) override;

private:
    void drawPart(Canvas& canvas, const DrawState& state) const;

    Ref<Texture> shown;
    Blend how = Blend::normal;
    std::unique_ptr<std::array<Point, 4>> shownPart; // only where corners were set
};

} // namespace olvara
