#pragma once

#include "platform/graphics/Card.h"
#include "platform/graphics/DrawnPage.h"
#include "platform/graphics/Filter.h"

namespace olvara {

// A colour matrix as the graphics card takes it.
Effect colourEffect(const std::array<double, 20>& matrix);

// The picture of a filtered object on its way through its filters. Each step puts a new picture in its place, larger
// where the filter draws beyond the old one. The outermost pixels of every page stay clear, so that filters can read
// beyond the edge.
class FilteredPicture : public FilterSteps {
public:
    // A page seen through an effect, and where it lies. Drawing it works the effect out.
    struct Seen {
        Ref<DrawnPage> page;
        Point corner; // the pixel of the target that its upper left corner is
        Effect effect{};
        int border = 0; // how many pixels the effect adds on all sides

        void writeCorners(Vertex* corners, std::uint32_t colour) const;
    };

    // bounds: of the object, in pixels of the target; pixelsPerUnit: how large the filters' units are.
    FilteredPicture(Surface& surface, Seen drawn, const Rectangle& bounds, double pixelsPerUnit)
        : surface(surface), drawn(std::move(drawn)), bounds(bounds), pixelsPerUnit(pixelsPerUnit) {}

    void changeColours(const std::array<double, 20>& matrix) override;
    void underlay(std::uint32_t rgb, double alpha, const Outline& outline, Point shift) override;
    void displace(const Texture& map, double scale, Point mapCorner) override;

    const Seen& result() const { return drawn; }
    Seen plainResult() const { return plain(drawn); } // without an effect

private:
    Seen plain(const Seen& seen) const;
    Seen layered(const Seen& lower, std::uint32_t colour, const Seen& upper) const;

    Surface& surface;
    Seen drawn;
    const Rectangle bounds;
    const double pixelsPerUnit;
};

} // namespace olvara
