#include "platform/display/LetterPictures.h"

#include "platform/display/Corners.h"
#include "platform/display/TextLayout.h"
#include "platform/graphics/Fonts.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace olvara {

namespace {

constexpr double kSharpnessStep = 1.0 / 256; // texts shown alike share pictures
constexpr double kLeastSharpness = 0.25;     // a text shown smaller is on its way to its size

} // namespace

void LetterPictures::prepare(const TextLayout& text, Font& font, double size, const Matrix& toPixels, std::span<const LetterLayer> layers) {
    const double wanted = wantedSharpness(toPixels);
    if (wanted == sharpness && has(layers))
        return;

    sharpness = wanted;
    kept.clear();
    for (const LetterLayer& layer : layers) {
        kept.push_back({layer.outline, {}});
        std::vector<Picture>& pictures = kept.back().pictures;
        for (std::size_t i = 0; i < text.lines.size(); ++i) {
            const TextLayout::Line& line = text.lines[i];
            for (std::size_t j = line.firstLetter; j < text.endOfLine(i); ++j) {
                const Glyph glyph = font.glyph(text.letters[j].letter, size, sharpness, layer.outline);
                const Point pen{onWholePixel(line.x + text.letters[j].x), onWholePixel(line.baseLine)};
                if (glyph.texture)
                    pictures.push_back(
                        {glyph.texture, coveredPart({pen.x + glyph.x, pen.y + glyph.y, glyph.width, glyph.height}, *glyph.texture)});
            }
        }
    }
}

// Letters are crisp where their pixels meet those of the screen.
double LetterPictures::onWholePixel(double units) const { return std::round(units * sharpness) / sharpness; }

double LetterPictures::wantedSharpness(const Matrix& toPixels) {
    const double exactly = std::sqrt(std::abs(toPixels.a * toPixels.d - toPixels.b * toPixels.c));
    const double shown = std::round(exactly / kSharpnessStep) * kSharpnessStep;
    const bool isSteady = lastShown == 0 || shown == lastShown;
    lastShown = shown;
    if (isSteady && shown >= kLeastSharpness)
        return shown;
    return sharpness > 0 ? sharpness : 1;
}

bool LetterPictures::has(std::span<const LetterLayer> layers) const {
    return std::ranges::equal(kept, layers, {}, &Layer::outline, &LetterLayer::outline);
}

void LetterPictures::draw(Canvas& canvas, const DrawState& state, std::span<const LetterLayer> layers) {
    // A text at rest stands on whole pixels; one that moves would jerk along them.
    const Point corner{state.toPixels.tx, state.toPixels.ty};
    const bool isAtRest = std::exchange(lastCorner, corner) == corner;
    Matrix textToPixels = state.toPixels;
    if (isAtRest) {
        textToPixels.tx = std::round(corner.x);
        textToPixels.ty = std::round(corner.y);
    }

    for (std::size_t i = 0; i < kept.size(); ++i) {
        const std::uint32_t colour = vertexColour(layers[i].rgb, layers[i].alpha * state.alpha);
        Matrix toPixels = textToPixels;
        const Point shifted = toPixels.apply(layers[i].shift);
        toPixels.tx = shifted.x;
        toPixels.ty = shifted.y;
        for (const auto& [texture, place] : kept[i].pictures)
            drawQuad(canvas, texture->onCard(), toPixels, place, colour);
    }
}

} // namespace olvara
