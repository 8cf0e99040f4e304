#pragma once

#include "platform/base/Counted.h"
#include "platform/graphics/Texture.h"

#include <array>
#include <vector>

namespace olvara {

// How far an outline reaches beyond what it surrounds, in units: widened, then smoothed to either side.
struct Outline {
    double spread = 0;
    double soft = 0;
    bool operator==(const Outline&) const = default;
};

// What filters do to the look of something, one after another: to a picture, or to the letters of a text.
class FilterSteps {
public:
    virtual ~FilterSteps() = default;
    virtual void changeColours(const std::array<double, 20>& matrix) = 0;
    // Puts the outline of what is there beneath it, in one colour.
    virtual void underlay(std::uint32_t rgb, double alpha, const Outline& outline, Point shift) = 0;
    virtual void displace(const Texture& map, double scale, Point mapCorner) = 0;
};

// A change to the look of an object with its children as one picture. One filter may serve many objects.
class Filter : public Counted {
public:
    virtual double padding() const { return 0; } // how far it draws beyond the object, in units
    virtual void apply(FilterSteps& steps) const = 0;
};

// Colours through a matrix of 4 rows by 5 columns, on values from 0 to 1.
class ColourFilter : public Filter {
public:
    void reset();
    void adjustBrightness(double by); // adds by
    void adjustContrast(double by);   // (c - 0.5)(1 + by) + 0.5
    void adjustSaturation(double by); // towards or away from the grey of the same lightness
    void concat(const std::array<double, 20>& matrix); // goes after what is there
    const std::array<double, 20>& matrix() const { return values; }
    void apply(FilterSteps& steps) const override;

private:
    static constexpr std::array<double, 20> identity{1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0};
    std::array<double, 20> values = identity;
};

// A soft edge around text and pictures, "blur" units wide. A strength of n fills all of it but the last n-th: 1 fades out
// from the very edge, 10 is a firm, round outline.
class GlowFilter : public Filter {
public:
    GlowFilter(std::uint32_t rgb, double alpha = 1, double blur = 1, double strength = 1)
        : rgb(rgb), alpha(alpha), blur(blur), strength(strength) {}
    std::uint32_t rgb;
    double alpha, blur, strength;
    double padding() const override { return blur + 1; }
    void apply(FilterSteps& steps) const override;
};

// A shadow of one colour beneath text and pictures. Its edge is as soft as that of a glow.
class DropShadowFilter : public Filter {
public:
    DropShadowFilter(double distance = 4, double angle = 0.785, std::uint32_t rgb = 0, double alpha = 0.5, double blur = 1,
                     double strength = 1)
        : distance(distance), angle(angle), rgb(rgb), alpha(alpha), blur(blur), strength(strength) {}
    double distance, angle; // angle in radians, clockwise from the right
    std::uint32_t rgb;
    double alpha, blur, strength;
    double padding() const override { return distance + blur + 1; }
    void apply(FilterSteps& steps) const override;
};

// Several filters, each on the result of the one before.
class FilterChain : public Filter {
public:
    explicit FilterChain(std::vector<Ref<Filter>> filters) : filters(std::move(filters)) {}
    const std::vector<Ref<Filter>> filters;
    double padding() const override;
    void apply(FilterSteps& steps) const override;
};

// Moves each pixel by (red - 128) * scale / 256 on both axes, red read from a map that can wander; beyond the map its
// edge counts.
class DisplacementFilter : public Filter {
public:
    DisplacementFilter(Ref<Texture> map, double scale) : map(std::move(map)), scale(scale) {}
    Ref<Texture> map;
    double scale;
    double mapX = 0, mapY = 0;
    void apply(FilterSteps& steps) const override;
};

} // namespace olvara
