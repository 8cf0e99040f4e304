#include "platform/scene3d/SmoothPicture.h"

#include <GLES3/gl3.h>

#include <algorithm>

namespace olvara {

namespace {

constexpr int kTile = 64; // pixels
constexpr int kDenseScreen = 2048; // pixels of the longer side; the steps of edges on phones that have more are too fine to be seen

// The tiles that the areas lie on, neighbours in a row as one.
std::vector<PixelRectangle> tilesUnder(const std::vector<Rectangle>& areas, int width, int height) {
    const int across = (width + kTile - 1) / kTile, down = (height + kTile - 1) / kTile;
    std::vector<bool> isTouched(static_cast<std::size_t>(across) * down);
    const auto tileAt = [](double pixel, int most) {
        return pixel > 0 ? static_cast<int>(std::min(pixel / kTile, most + 0.0)) : 0;
    };
    for (const Rectangle& area : areas)
        for (int y = tileAt(area.y, down); y < down && y * kTile < area.bottom(); ++y)
            for (int x = tileAt(area.x, across); x < across && x * kTile < area.right(); ++x)
                isTouched[static_cast<std::size_t>(y) * across + x] = true;

    std::vector<PixelRectangle> rows;
    for (int y = 0; y < down; ++y)
        for (int x = 0; x < across; ++x) {
            if (!isTouched[static_cast<std::size_t>(y) * across + x])
                continue;
            const int start = x;
            while (x + 1 < across && isTouched[static_cast<std::size_t>(y) * across + x + 1])
                ++x;
            rows.push_back({start * kTile, y * kTile, std::min(width, (x + 1) * kTile) - start * kTile,
                            std::min(height, (y + 1) * kTile) - y * kTile});
        }
    return rows;
}

int scaleFor(const Surface& surface) {
    surface.card()->use();
    int longestSide = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &longestSide);
    const int side = std::max(surface.width(), surface.height());
    return side < kDenseScreen && 2 * side <= longestSide ? 2 : 1;
}

} // namespace

SmoothPicture::SmoothPicture(Surface& surface)
    : scale(scaleFor(surface)), surface(surface), card(surface.card()->serial), width(surface.width()),
      height(surface.height()), page(make<DrawnPage>(surface, scale * width, scale * height)) {
    glBindFramebuffer(GL_FRAMEBUFFER, page->target().framebuffer);
    glGenRenderbuffers(1, &depths);
    glBindRenderbuffer(GL_RENDERBUFFER, depths);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, page->width, page->height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depths);
}

SmoothPicture::~SmoothPicture() {
    if (surface.card()->serial != card)
        return;
    surface.card()->use();
    glDeleteRenderbuffers(1, &depths);
}

bool SmoothPicture::fits() const {
    return surface.card()->serial == card && surface.width() == width && surface.height() == height;
}

void SmoothPicture::begin(const std::vector<Rectangle>& areas, bool forgetsDepth) {
    touched = tilesUnder(areas, width, height);
    surface.card()->use();
    glBindFramebuffer(GL_FRAMEBUFFER, page->target().framebuffer);
    if (forgetsDepth) {
        glDisable(GL_SCISSOR_TEST);
        glClear(GL_DEPTH_BUFFER_BIT);
    }
    glEnable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 0);
    for (const PixelRectangle& row : touched) {
        glScissor(scale * row.x, scale * row.y, scale * row.width, scale * row.height);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glDisable(GL_SCISSOR_TEST);
}

SmoothPicture::Drawing SmoothPicture::drawing() const {
    std::vector<Vertex> corners;
    const std::uint32_t white = vertexColour(0xFFFFFF, 1);
    for (const PixelRectangle& row : touched) {
        const int right = row.x + row.width, bottom = row.y + row.height;
        for (const int y : {row.y, bottom})
            for (const int x : {row.x, right})
                corners.push_back({static_cast<float>(x), static_cast<float>(y),
                                   static_cast<float>(x) / static_cast<float>(width),
                                   static_cast<float>(y) / static_cast<float>(height), white});
    }
    return {page, std::move(corners)};
}

void SmoothPicture::end() {
    const Drawing drawn = drawing();
    const Run all{.page = page, .clip = {0, 0, width, height}};
    if (!drawn.corners.empty())
        surface.card()->draw(surface.target(), {}, drawn.corners, {&all, 1}, {});
}

} // namespace olvara
