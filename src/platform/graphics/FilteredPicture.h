#pragma once

#include "platform/graphics/Card.h"
#include "platform/graphics/DrawnPage.h"
#include "platform/graphics/Filter.h"

namespace olvara {

// The picture of a filtered object on its way through its filters. Each step puts a new picture in its place, larger
// where the filter draws beyond the old one.
class FilteredPicture : public FilterSteps {
public:
    // A picture and the pixel of the target that its upper left corner is.
    struct Drawn {
        Ref<DrawnPage> page;
        Point corner;
    };

    // bounds: of the object, in pixels of the target; pixelsPerUnit: how large the filters' units are.
    FilteredPicture(Surface& surface, Drawn drawn, const Rectangle& bounds, double pixelsPerUnit)
        : surface(surface), drawn(std::move(drawn)), bounds(bounds), pixelsPerUnit(pixelsPerUnit) {}

    void changeColours(const std::array<double, 20>& matrix) override;
    void underlay(std::uint32_t rgb, double alpha, const Outline& outline, Point shift) override;
    void displace(const Texture& map, double scale, Point mapCorner) override;

    const Drawn& result() const { return drawn; }

private:
    Drawn through(Pass pass, const Drawn& from, int border, const PassInput& input) const;
    Drawn layered(const Drawn& lower, std::uint32_t colour, const Drawn& upper) const;

    Surface& surface;
    Drawn drawn;
    const Rectangle bounds;
    const double pixelsPerUnit;
};

} // namespace olvara
