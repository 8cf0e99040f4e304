#pragma once

#include "platform/graphics/PageRoom.h"
#include "platform/graphics/Texture.h"

#include <utility>
#include <vector>

namespace olvara {

// How much of each pixel a letter covers, from 0 to 255, and where it lies relative to the pen on the base line.
struct GlyphMask {
    int width = 0, height = 0;
    int left = 0, top = 0; // of the upper left corner, y down
    Bytes cover;
};

// The pages on which the letters of all fonts lie, white, in rows. They fill up while the application runs; when there are
// too many, all are let go and the letters still in use are drawn again.
class GlyphPages : public Counted {
public:
    explicit GlyphPages(Surface& surface);
    ~GlyphPages() override;

    Ref<Texture> add(const GlyphMask& mask);
    int round() const { return clearings; } // pictures of an earlier round are better drawn again

private:
    class Page;
    std::pair<Ref<Page>, PageRoom::Spot> roomFor(int width, int height);

    Surface& surface;
    std::vector<Ref<Page>> pages;
    int clearings = 0;
};

} // namespace olvara
