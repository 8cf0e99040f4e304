#pragma once

#include "platform/display/DisplayObject.h"
#include "platform/graphics/LetterLayers.h"

#include <span>
#include <vector>

namespace olvara {

class Font;
struct TextLayout;

// The pictures of a text's letters, kept from frame to frame, one set for each layer of the text.
class LetterPictures {
public:
    // Makes the pictures that are missing: at first, and when the text is shown larger or smaller, or with other outlines.
    // While its size changes from frame to frame, as on a panel that grows, those at hand are stretched.
    void prepare(const TextLayout& text, Font& font, double size, const Matrix& toPixels, std::span<const LetterLayer> layers);
    void draw(Canvas& canvas, const DrawState& state, std::span<const LetterLayer> layers);

private:
    struct Picture {
        Ref<Texture> texture;
        Rectangle place;
    };
    struct Layer {
        Outline outline;
        std::vector<Picture> pictures;
    };
    double wantedSharpness(const Matrix& toPixels);
    double onWholePixel(double units) const;
    bool has(std::span<const LetterLayer> layers) const;

    std::vector<Layer> kept;
    double sharpness = 0; // pixels for a unit of the pictures; 0 while there are none
    double lastShown = 0; // the same of the text itself, in the last frame
    Point lastCorner;     // where the text stood then, in pixels
};

} // namespace olvara
