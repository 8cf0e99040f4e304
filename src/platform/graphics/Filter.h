#pragma once

#include "platform/base/Counted.h"
#include "platform/graphics/Texture.h"

#include <array>

namespace olvara {

// A change to the look of an object with its children as one picture. One filter may serve many objects.
class Filter : public Counted {
public:
    virtual double padding() const { return 0; } // how far it draws beyond the object, in units
};

// Colours through a matrix of 4 rows by 5 columns, on values from 0 to 1.
class ColourFilter : public Filter {
public:
    void reset();
    void adjustBrightness(double by); // adds by
    void adjustContrast(double by);   // (c - 0.5)(1 + by) + 0.5
    void adjustSaturation(double by); // towards or away from the grey of the same lightness
    void tint(std::uint32_t rgb, double amount = 1);
    void concat(const std::array<double, 20>& matrix);
    const std::array<double, 20>& matrix() const { return values; }

private:
    std::array<double, 20> values = identity;
    static constexpr std::array<double, 20> identity{1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0};
};

// A soft edge around text and pictures; with a high strength a firm outline.
class GlowFilter : public Filter {
public:
    GlowFilter(std::uint32_t rgb, double alpha = 1, double blur = 1, double strength = 1)
        : rgb(rgb), alpha(alpha), blur(blur), strength(strength) {}
    std::uint32_t rgb;
    double alpha, blur, strength;
    double padding() const override { return blur * 2 + 1; }
};

class DropShadowFilter : public Filter {
public:
    DropShadowFilter(double distance = 4, double angle = 0.785, std::uint32_t rgb = 0, double alpha = 0.5, double blur = 1)
        : distance(distance), angle(angle), rgb(rgb), alpha(alpha), blur(blur) {}
    double distance, angle;
    std::uint32_t rgb;
    double alpha, blur;
    double padding() const override { return distance + blur * 2 + 1; }
};

// Several filters, each on the result of the one before.
class FilterChain : public Filter {
public:
    explicit FilterChain(std::vector<Ref<Filter>> filters) : filters(std::move(filters)) {}
    const std::vector<Ref<Filter>> filters;
    double padding() const override;
};

// Moves each pixel by (red - 128) * scale / 256 on both axes, red read from a map that can wander; beyond the map its
// edge counts.
class DisplacementFilter : public Filter {
public:
    DisplacementFilter(Ref<Texture> map, double scale) : map(std::move(map)), scale(scale) {}
    Ref<Texture> map;
    double scale;
    double mapX = 0, mapY = 0;
};

} // namespace olvara
