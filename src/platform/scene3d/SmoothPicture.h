#pragma once

#include "platform/graphics/Canvas.h"
#include "platform/graphics/Card.h"
#include "platform/graphics/DrawnPage.h"
#include "platform/graphics/Surface.h"

namespace olvara {

// Smooths the edges of what is drawn in 3D. It takes the drawing at twice the size, with a depth buffer, and puts the
// result onto the surface. Only the tiles that are drawn on cost anything.
class SmoothPicture {
public:
    explicit SmoothPicture(Surface& surface);
    ~SmoothPicture();

    bool fits() const; // still the same graphics card and size?

    // Between the two, OpenGL draws into it. areas: what will be drawn on, in pixels of the surface.
    void begin(const std::vector<Rectangle>& areas, bool forgetsDepth);
    void end();
    // In place of the end: the drawing itself, for whoever puts it somewhere else. Four corners for each part of the surface.
    struct Drawing {
        Ref<DrawnPage> page;
        std::vector<Vertex> corners;
    };
    Drawing drawing() const;

    const int scale; // of its own pixels to the surface's: 1 on dense screens, and where the card can't do twice the size

private:
    Surface& surface;
    const int card;          // its serial number
    const int width, height; // of the surface
    const Ref<DrawnPage> page;
    unsigned depths = 0;
    std::vector<PixelRectangle> touched; // rows of tiles
};

} // namespace olvara
