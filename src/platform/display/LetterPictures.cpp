#include "platform/display/LetterPictures.h"

#include "platform/display/Corners.h"
#include "platform/display/TextLayout.h"
#include "platform/graphics/Fonts.h"

#include <algorithm>
#include <cmath>

namespace olvara {

namespace {

constexpr double kSharpnessStep = 1.0 / 256; // texts shown alike share pictures
constexpr double kLeastSharpness = 0.25;     // a text shown smaller is on its way to its size

} // namespace

void LetterPictures::prepare(const TextLayout& text, Font& font, double size, const Matrix& toPixels,
                             std::span<const LetterLayer> layers) {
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
                const double pen = line.x + text.letters[j].x;
                if (glyph.texture)
                    pictures.push_back({glyph.texture, coveredPart({pen + glyph.x, line.baseLine + glyph.y, glyph.width, glyph.height},
                                                                   *glyph.texture)});
            }
        }
    }
}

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

void LetterPictures::draw(Canvas& canvas, const DrawState& state, std::span<const LetterLayer> layers) const {
    for (std::size_t i = 0; i < kept.size(); ++i) {
        const std::uint32_t colour = vertexColour(layers[i].rgb, layers[i].alpha * state.alpha);
        Matrix toPixels = state.toPixels;
        const Point corner = toPixels.apply(layers[i].shift);
        toPixels.tx = corner.x;
        toPixels.ty = corner.y;
        for (const auto& [texture, place] : kept[i].pictures)
            drawQuad(canvas, *texture->page, partOf(*texture), toPixels, place, colour);
    }
}

} // namespace olvara
