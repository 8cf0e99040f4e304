#include "platform/graphics/Filter.h"

#include <cmath>

namespace olvara {

namespace {

constexpr std::array<double, 3> kLightness{0.299, 0.587, 0.114}; // of red, green and blue

// A colour matrix from its factors between red, green and blue and what is added to each of them.
template <class Factor, class Added> std::array<double, 20> colourMatrix(Factor factor, Added added) {
    std::array<double, 20> matrix{};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column)
            matrix[5 * row + column] = factor(row, column);
        matrix[5 * row + 4] = added(row);
    }
    matrix[18] = 1;
    return matrix;
}

double nothing(int) { return 0; }

double identityFactor(int row, int column) { return row == column ? 1 : 0; }

} // namespace

void ColourFilter::reset() { values = identity; }

void ColourFilter::concat(const std::array<double, 20>& matrix) {
    std::array<double, 20> both{};
    for (int row = 0; row < 4; ++row)
        for (int column = 0; column < 5; ++column) {
            double& value = both[5 * row + column];
            for (int middle = 0; middle < 4; ++middle)
                value += matrix[5 * row + middle] * values[5 * middle + column];
            if (column == 4)
                value += matrix[5 * row + 4];
        }
    values = both;
}

void ColourFilter::adjustBrightness(double by) {
    concat(colourMatrix(identityFactor, [by](int) { return by; }));
}

void ColourFilter::adjustContrast(double by) {
    concat(colourMatrix([by](int row, int column) { return identityFactor(row, column) * (1 + by); }, [by](int) { return -by / 2; }));
}

void ColourFilter::adjustSaturation(double by) {
    concat(colourMatrix([by](int row, int column) { return identityFactor(row, column) * (1 + by) - kLightness[column] * by; }, nothing));
}

void ColourFilter::apply(FilterSteps& steps) const { steps.changeColours(values); }

void GlowFilter::apply(FilterSteps& steps) const {
    const double soft = blur / std::max(1.0, strength);
    steps.underlay(rgb, alpha * std::min(1.0, strength), {.spread = blur - soft / 2, .soft = soft / 2}, {});
}

void DropShadowFilter::apply(FilterSteps& steps) const {
    const double soft = blur / std::max(1.0, strength);
    steps.underlay(rgb, alpha * std::min(1.0, strength), {.spread = blur - soft, .soft = soft},
                   Point{std::cos(angle), std::sin(angle)} * distance);
}

double FilterChain::padding() const {
    double all = 0;
    for (const auto& filter : filters)
        all += filter->padding();
    return all;
}

void FilterChain::apply(FilterSteps& steps) const {
    for (const auto& filter : filters)
        filter->apply(steps);
}

void DisplacementFilter::apply(FilterSteps& steps) const { steps.displace(*map, scale, {mapX, mapY}); }

} // namespace olvara
