#include "platform/graphics/LetterLayers.h"

#include <algorithm>

namespace olvara {

namespace {

// Notes what filters do to letters.
class LetterSteps : public FilterSteps {
public:
    explicit LetterSteps(std::uint32_t rgb) : layers{{.shift = {}, .outline = {}, .rgb = rgb}} {}

    void changeColours(const std::array<double, 20>& matrix) override {
        for (LetterLayer& layer : layers)
            layer.rgb = changed(layer.rgb, matrix);
    }

    void underlay(std::uint32_t rgb, double alpha, const Outline& outline, Point shift) override {
        std::vector<LetterLayer> all;
        for (const LetterLayer& layer : layers)
            if (!isHidden(layer))
                all.push_back({.shift = layer.shift + shift,
                               .outline = {.spread = layer.outline.spread + outline.spread, .soft = layer.outline.soft + outline.soft},
                               .rgb = rgb,
                               .alpha = alpha * layer.alpha});
        all.insert(all.end(), layers.begin(), layers.end());
        layers = std::move(all);
    }

    void displace(const Texture&, double, Point) override { possible = false; }

    std::vector<LetterLayer> layers; // from the lowest
    bool possible = true;

private:
    // Does a wider layer at the same place cover this one? Then it adds nothing to their common outline.
    bool isHidden(const LetterLayer& layer) const {
        return std::ranges::any_of(layers, [&](const LetterLayer& other) {
            return other.shift == layer.shift && other.alpha >= layer.alpha && other.outline.spread > layer.outline.spread;
        });
    }

    static std::uint32_t changed(std::uint32_t rgb, const std::array<double, 20>& matrix) {
        const auto part = [rgb](int column) { return static_cast<double>(rgb >> (16 - 8 * column) & 0xFF) / 255; };
        std::uint32_t result = 0;
        for (int row = 0; row < 3; ++row) {
            const double* factors = &matrix[5 * static_cast<std::size_t>(row)];
            const double value = factors[0] * part(0) + factors[1] * part(1) + factors[2] * part(2) + factors[3] + factors[4];
            result = result << 8 | static_cast<std::uint32_t>(std::clamp(value, 0.0, 1.0) * 255 + 0.5);
        }
        return result;
    }
};

} // namespace

std::optional<std::vector<LetterLayer>> letterLayers(const Filter* filter, std::uint32_t rgb) {
    LetterSteps steps(rgb);
    if (filter)
        filter->apply(steps);
    if (!steps.possible)
        return std::nullopt;
    return std::move(steps.layers);
}

} // namespace olvara
