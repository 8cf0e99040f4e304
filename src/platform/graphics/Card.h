#pragma once

#include "platform/graphics/Canvas.h"

#include <array>
#include <span>
#include <vector>

namespace olvara {

class GlContext;

// What is drawn into: a surface or a page.
struct DrawTarget {
    unsigned framebuffer = 0;
    int width = 0, height = 0;   // pixels
    bool rowsFromBottom = false; // as windows count them
};

// A rectangle of whole pixels.
struct PixelRectangle {
    int x = 0, y = 0, width = 0, height = 0;
    bool operator==(const PixelRectangle&) const = default;
};

// Quads that follow each other and are drawn in one go.
struct Run {
    Ref<const TexturePage> page;
    Blend blend = Blend::normal;
    PixelRectangle clip;  // counted from the target's upper left corner
    int colourChange = -1; // which colour matrix all of them go through; -1 for none
    int firstQuad = 0;
};

// Fragment programs. The first two draw quads; the others make one picture from another for filters:
// spread widens what isn't clear by numbers[2] pixels, blur smooths over numbers[2] pixels along one axis, displace moves
// pixels by the red of a map.
enum class Pass { plain, coloured, spread, blur, displace };
constexpr int kPasses = 5;

// What a program works with besides the picture itself.
struct PassInput {
    std::array<float, 20> numbers{};
    unsigned map = 0;
};
std::array<float, 20> colourNumbers(const std::array<double, 20>& matrix); // as Pass::coloured takes them

// The four corners of a whole page, unscaled. corner: where its upper left one lies.
void coverWith(const TexturePage& page, Point corner, std::uint32_t colour, Vertex* corners);

// A program for the graphics card from its two sources. Throws std::runtime_error with the card's complaint.
unsigned linkProgram(const char* corners, const char* fragments);

// The graphics card as one surface uses it: the programs and buffers that all canvases share.
class Card {
public:
    explicit Card(GlContext& context);

    const int serial; // tells it from one that was lost before, so that those who keep things on it make them anew

    void use() const; // before any OpenGL call

    unsigned makeTexture(int width, int height, const std::uint8_t* pixels, bool repeats);
    void changeRows(unsigned texture, int width, int firstRow, int rows, const std::uint8_t* pixels);
    void removeTexture(unsigned texture);
    unsigned makeFramebuffer(unsigned texture);
    void removeFramebuffer(unsigned framebuffer);

    void clear(const DrawTarget& target, std::uint32_t rgb, float alpha);
    Ref<Picture> read(const DrawTarget& target);

    // Corner positions count from the origin, in pixels.
    void draw(const DrawTarget& target, Point origin, std::span<const Vertex> corners, std::span<const Run> runs,
              std::span<const std::array<double, 20>> colourMatrices);
    // One quad through a filter's program, in place of what was there.
    void draw(const DrawTarget& target, std::span<const Vertex> corners, const TexturePage& page, Pass pass, const PassInput& input);

private:
    struct Program {
        unsigned name = 0;
        int toClip = -1, numbers = -1;
    };
    const Program& start(Pass pass, const DrawTarget& target, Point origin);
    void aimAt(const DrawTarget& target);

    GlContext& context;
    std::array<Program, kPasses> programs;
    unsigned corners = 0; // the buffer that takes the corners of quads
    unsigned quads = 0;   // how to read it: its layout, and the two triangles of each quad
};

} // namespace olvara
