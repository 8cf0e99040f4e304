#include "platform/graphics/FilteredPicture.h"

#include "platform/graphics/Surface.h"

namespace olvara {

namespace {

constexpr double kFaintestBlur = 0.25; // pixels; less can't be seen

Rectangle areaOf(const FilteredPicture::Drawn& drawn) {
    return {drawn.corner.x, drawn.corner.y, static_cast<double>(drawn.page->width), static_cast<double>(drawn.page->height)};
}

// How a pass walks over a picture: the size of its steps and how many it takes.
PassInput steps(const FilteredPicture::Drawn& over, double across, double down, double length) {
    return {.numbers = {static_cast<float>(across / over.page->width), static_cast<float>(down / over.page->height),
                        static_cast<float>(length)}};
}

} // namespace

// border: by how many pixels the new picture is larger on every side. Its outermost pixels stay clear, so that later
// steps can read beyond the edge.
FilteredPicture::Drawn FilteredPicture::through(Pass pass, const Drawn& from, int border, const PassInput& input) const {
    const int width = from.page->width + 2 * border, height = from.page->height + 2 * border;
    const Drawn to{make<DrawnPage>(surface, width, height), {from.corner.x - border, from.corner.y - border}};
    const auto corner = [&](int x, int y) {
        return Vertex{static_cast<float>(x), static_cast<float>(y), static_cast<float>(x - border) / static_cast<float>(from.page->width),
                      static_cast<float>(y - border) / static_cast<float>(from.page->height), vertexColour(0xFFFFFF, 1)};
    };
    const Vertex corners[] = {corner(1, 1), corner(width - 1, 1), corner(1, height - 1), corner(width - 1, height - 1)};
    surface.card()->draw(to.page->target(), corners, *from.page, pass, input);
    return to;
}

void FilteredPicture::changeColours(const std::array<double, 20>& matrix) {
    drawn = through(Pass::coloured, drawn, 0, {.numbers = colourNumbers(matrix)});
}

void FilteredPicture::underlay(std::uint32_t rgb, double alpha, const Outline& outline, Point shift) {
    const double spread = outline.spread * pixelsPerUnit, soft = outline.soft * pixelsPerUnit;
    const int border = static_cast<int>(std::ceil(spread + soft)) + 1;

    Drawn around = through(Pass::spread, drawn, border, steps(drawn, 1, 1, spread));
    if (soft >= kFaintestBlur) {
        around = through(Pass::blur, around, 0, steps(around, 1, 0, soft));
        around = through(Pass::blur, around, 0, steps(around, 0, 1, soft));
    }
    around.corner = around.corner + shift * pixelsPerUnit;
    drawn = layered(around, vertexColour(rgb, alpha), drawn);
}

// Both pictures on a new one, the lower one tinted.
FilteredPicture::Drawn FilteredPicture::layered(const Drawn& lower, std::uint32_t colour, const Drawn& upper) const {
    const Rectangle area = areaOf(lower).unitedWith(areaOf(upper));
    const Point corner{std::floor(area.x), std::floor(area.y)};
    const int width = static_cast<int>(std::ceil(area.right()) - corner.x), height = static_cast<int>(std::ceil(area.bottom()) - corner.y);
    const Drawn both{make<DrawnPage>(surface, width, height), corner};
    std::array<Vertex, 8> corners;
    coverWith(*lower.page, lower.corner, colour, &corners[0]);
    coverWith(*upper.page, upper.corner, vertexColour(0xFFFFFF, 1), &corners[4]);
    const std::array<Run, 2> runs{Run{.page = lower.page, .clip = {0, 0, width, height}},
                                  Run{.page = upper.page, .clip = {0, 0, width, height}, .firstQuad = 1}};
    surface.card()->draw(both.page->target(), corner, corners, runs, {});
    return both;
}

void FilteredPicture::displace(const Texture& map, double scale, Point mapCorner) {
    const double width = drawn.page->width, height = drawn.page->height;
    const double mapUnitsAcross = map.filled.width / (map.u1 - map.u0), mapUnitsDown = map.filled.height / (map.v1 - map.v0);
    const Point onMap = (drawn.corner - Point{bounds.x, bounds.y}) * (1 / pixelsPerUnit) - mapCorner - Point{map.filled.x, map.filled.y};
    const double halfPixelAcross = 0.5 / map.page->width, halfPixelDown = 0.5 / map.page->height;
    constexpr double kEdge = 1.5; // the middle of the first pixel within the clear border

    const std::array<double, 16> numbers{
        // how far full red moves a pixel
        scale * pixelsPerUnit / width, scale * pixelsPerUnit / height, 0, 0,
        // from the picture to the map
        width / pixelsPerUnit / mapUnitsAcross, height / pixelsPerUnit / mapUnitsDown,
        map.u0 + onMap.x / mapUnitsAcross, map.v0 + onMap.y / mapUnitsDown,
        // the edges of the picture and of the map
        kEdge / width, kEdge / height, 1 - kEdge / width, 1 - kEdge / height,
        map.u0 + halfPixelAcross, map.v0 + halfPixelDown, map.u1 - halfPixelAcross, map.v1 - halfPixelDown};
    PassInput input{.map = map.page->glName()};
    std::ranges::transform(numbers, input.numbers.begin(), [](double number) { return static_cast<float>(number); });
    drawn = through(Pass::displace, drawn, 0, input);
}

} // namespace olvara
