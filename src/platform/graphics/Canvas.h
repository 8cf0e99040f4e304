#pragma once

#include "platform/base/Geometry.h"
#include "platform/graphics/Texture.h"

#include <cstdint>
#include <memory>

namespace olvara {

class Filter;
class Surface;

enum class Blend : std::uint8_t { normal, add, erase };

// A corner of what is drawn, in pixels of the target. The colour is multiplied by alpha: 0xAABBGGRR.
struct Vertex {
    float x, y;
    float u, v;
    std::uint32_t colour;
};

// Takes the quads of a layer in drawing order and sends them to the graphics card in as few draw calls as it can.
// Without a graphics card it only counts.
class Canvas {
public:
    explicit Canvas(Surface& surface);
    ~Canvas();

    // Room for the corners of quads: upper left, upper right, lower left, lower right of each, to be filled in at once.
    Vertex* addQuads(const TexturePage& page, int count, Blend blend = Blend::normal) {
        if (&page != batchPage || blend != batchBlend || used + 4 * count > capacity)
            startBatch(page, blend, count);
        Vertex* first = vertices + used;
        used += 4 * count;
        return first;
    }
    const TexturePage& whitePage() const; // for plain colours; its u and v are 0.5

    // Between begin and end everything goes to the surface's viewport (pixels), or to a page that is drawn into.
    void begin(const Rectangle& viewport);
    void beginInto(class RenderTexture& target);
    void end();

    // Draws only inside the rectangle (pixels), itself cut to those already in force.
    void pushClip(const Rectangle& clip);
    void popClip();
    bool isVisible(const Rectangle& bounds) const; // does it touch the clip in force?

    // What is drawn between the two lands in a picture of its own, which then goes through the filter. bounds: what the
    // drawing covers, in pixels; pixelsPerUnit: how large the filter's own units are.
    void beginFiltered(const Rectangle& bounds);
    void endFiltered(Filter& filter, double pixelsPerUnit, double alpha);

    int drawCalls() const; // since begin

private:
    void startBatch(const TexturePage& page, Blend blend, int quads);
    void flush();

    const TexturePage* batchPage = nullptr;
    Blend batchBlend = Blend::normal;
    Vertex* vertices = nullptr;
    int used = 0;
    int capacity = 0;
    struct Inside;
    std::unique_ptr<Inside> inside;
};

} // namespace olvara
