#include "platform/graphics/FilteredPicture.h"

#include "platform/graphics/Surface.h"

namespace olvara {

namespace {

constexpr double kFaintestBlur = 0.25; // pixels; less can't be seen
constexpr double kLongestStride = 3;   // pixels by which outlines grow at once; longer ones would miss sharp corners

// Effects that walk over a picture: the size of their steps and how far they go, in pixels.
Effect walk(Pass pass, const DrawnPage& page, double across, double down, double length) {
    return {.pass = pass,
            .numbers = {static_cast<float>(across / page.width), static_cast<float>(down / page.height), static_cast<float>(length)}};
}

} // namespace

Effect colourEffect(const std::array<double, 20>& matrix) {
    Effect effect{.pass = Pass::coloured};
    for (std::size_t row = 0; row < 4; ++row) {
        for (std::size_t column = 0; column < 4; ++column)
            effect.numbers[4 * row + column] = static_cast<float>(matrix[5 * row + column]);
        effect.numbers[16 + row] = static_cast<float>(matrix[5 * row + 4]);
    }
    return effect;
}

void FilteredPicture::Seen::writeCorners(Vertex* corners, std::uint32_t colour) const {
    const int clear = 1 - border; // where the first pixels lie that aren't clear
    for (const int y : {clear, page->height - clear})
        for (const int x : {clear, page->width - clear})
            *corners++ = {static_cast<float>(corner.x + x), static_cast<float>(corner.y + y),
                          static_cast<float>(x) / static_cast<float>(page->width), static_cast<float>(y) / static_cast<float>(page->height),
                          colour};
}

FilteredPicture::Seen FilteredPicture::plain(const Seen& seen) const {
    if (seen.effect.pass == Pass::plain)
        return seen;
    const int width = seen.page->width + 2 * seen.border, height = seen.page->height + 2 * seen.border;
    const Seen worked{make<DrawnPage>(surface, width, height), {seen.corner.x - seen.border, seen.corner.y - seen.border}};
    std::array<Vertex, 4> corners;
    seen.writeCorners(corners.data(), vertexColour(0xFFFFFF, 1));
    const Run run{.page = seen.page, .clip = {0, 0, width, height}, .effect = 0};
    surface.card()->draw(worked.page->target(), worked.corner, corners, {&run, 1}, {&seen.effect, 1});
    return worked;
}

void FilteredPicture::changeColours(const std::array<double, 20>& matrix) {
    drawn = plain(drawn);
    drawn.effect = colourEffect(matrix);
}

void FilteredPicture::underlay(std::uint32_t rgb, double alpha, const Outline& outline, Point shift) {
    const double spread = outline.spread * pixelsPerUnit, soft = outline.soft * pixelsPerUnit;
    drawn = plain(drawn);
    Seen around = drawn;
    double left = spread;
    do {
        const double stride = std::min(left, kLongestStride);
        around = plain(around);
        around.effect = walk(Pass::spread, *around.page, 1, 1, stride);
        around.border = static_cast<int>(std::ceil(stride + soft)) + 1;
        left -= stride;
    } while (left > 0);
    if (soft >= kFaintestBlur) {
        around = plain(around);
        around.effect = walk(Pass::blur, *around.page, 1, 0, soft);
        around = plain(around);
        around.effect = walk(Pass::blur, *around.page, 0, 1, soft);
    }
    around.corner = around.corner + shift * pixelsPerUnit;
    drawn = layered(around, vertexColour(rgb, alpha), drawn);
}

// Both pictures on a new one, the lower one tinted.
FilteredPicture::Seen FilteredPicture::layered(const Seen& lower, std::uint32_t colour, const Seen& upper) const {
    const auto areaOf = [](const Seen& seen) {
        return Rectangle{seen.corner.x - seen.border, seen.corner.y - seen.border, seen.page->width + 2.0 * seen.border,
                         seen.page->height + 2.0 * seen.border};
    };
    const Rectangle area = areaOf(lower).unitedWith(areaOf(upper));
    const Point corner{std::floor(area.x), std::floor(area.y)};
    const int width = static_cast<int>(std::ceil(area.right()) - corner.x);
    const int height = static_cast<int>(std::ceil(area.bottom()) - corner.y);
    const Seen both{make<DrawnPage>(surface, width, height), corner};

    std::array<Vertex, 8> corners;
    lower.writeCorners(&corners[0], colour);
    upper.writeCorners(&corners[4], vertexColour(0xFFFFFF, 1));
    const PixelRectangle whole{0, 0, width, height};
    const std::array<Run, 2> runs{Run{.page = lower.page, .clip = whole, .effect = 0},
                                  Run{.page = upper.page, .clip = whole, .firstQuad = 1}};
    surface.card()->draw(both.page->target(), corner, corners, runs, {&lower.effect, 1});
    return both;
}

void FilteredPicture::displace(const Texture& map, double scale, Point mapCorner) {
    drawn = plain(drawn);
    const PagePart waves = map.onCard();
    const double width = drawn.page->width, height = drawn.page->height;
    const double mapUnitsAcross = map.filled.width / (waves.u1 - waves.u0), mapUnitsDown = map.filled.height / (waves.v1 - waves.v0);
    const Point onMap = (drawn.corner - Point{bounds.x, bounds.y}) * (1 / pixelsPerUnit) - mapCorner - Point{map.filled.x, map.filled.y};
    const double halfPixelAcross = 0.5 / waves.page->width, halfPixelDown = 0.5 / waves.page->height;
    constexpr double kEdge = 1.5; // the middle of the first pixel within the clear border

    const double move = scale * pixelsPerUnit; // by full red
    const std::array<std::array<double, 4>, 4> numbers{{
        {move / width, move / height, 0, 0},
        {width / pixelsPerUnit / mapUnitsAcross, height / pixelsPerUnit / mapUnitsDown, waves.u0 + onMap.x / mapUnitsAcross,
         waves.v0 + onMap.y / mapUnitsDown},
        {kEdge / width, kEdge / height, 1 - kEdge / width, 1 - kEdge / height},
        {waves.u0 + halfPixelAcross, waves.v0 + halfPixelDown, waves.u1 - halfPixelAcross, waves.v1 - halfPixelDown},
    }};
    drawn.effect = {.pass = Pass::displace, .map = waves.page};
    for (std::size_t i = 0; i < 16; ++i)
        drawn.effect.numbers[i] = static_cast<float>(numbers[i / 4][i % 4]);
}

} // namespace olvara
