#pragma once

#include "platform/display/Quad.h"

namespace olvara {

// A picture whose borders keep their size while its middle stretches. Setting width or height changes the own size, not
// the scale. With two positions only (top and bottom) it is cut into three slices above each other.
class SliceImage : public Quad {
public:
    enum class Kind { nine, threeVertical, threeHorizontal };
    SliceImage(Ref<Texture> texture, const Rectangle& centre);
    SliceImage(Ref<Texture> texture, double first, double second, bool vertical = true);

    Kind kind() const { return slices; }
    const Ref<Texture>& texture() const { return shown; }
    void setTexture(Ref<Texture> texture);

    void draw(Canvas& canvas, const DrawState& state) override;

private:
    Ref<Texture> shown;
    Rectangle centre;
    Kind slices;
};

} // namespace olvara
