#pragma once

#include "platform/graphics/DrawnPage.h"
#include "platform/graphics/PageRoom.h"
#include "platform/graphics/Surface.h"

#include <vector>

namespace olvara {

// Smooths the edges of what is drawn in 3D: it takes the drawing at twice the size, with a depth buffer, and puts the result
// onto the surface. Models that lie apart there are drawn apart, each group at a spot of its own on a page, so that only what
// they cover costs memory and time.
class SmoothPicture {
public:
    explicit SmoothPicture(Surface& surface);
    ~SmoothPicture();

    bool fits() const; // still the same graphics card and size?
    // Pixels of the surface for which a small page is enough, however many models there are.
    int stripHeight() const { return kStep / scale; }

    // Models whose areas meet.
    struct Group {
        Rectangle area; // whole pixels of the surface
        std::vector<std::size_t> models;
        PageRoom::Spot onPage{};
    };

    // areas: what each model may be drawn on, in pixels of the surface. Draw each of the groups after aiming at it.
    const std::vector<Group>& begin(const std::vector<Rectangle>& areas);
    void aimAt(const Group& group, const Rectangle& viewport) const; // at its spot, which is clear then
    void end();

private:
    static constexpr int kStep = 512; // pixels by which the page grows
    static int inSteps(double pixels);

    struct Size {
        int width = 0, height = 0;
    };
    Size arrange(); // gives each group its spot; tells how large a page they need
    void makePage(const Size& size);

    Surface& surface;
    const int scale;         // of the page's pixels to the surface's: 1 on dense screens, and where the card can't do twice the size
    const int card;          // its serial number
    const int width, height; // of the surface
    Ref<DrawnPage> page;     // as large as has been needed so far
    unsigned depths = 0;
    std::vector<Group> groups;
};

} // namespace olvara
