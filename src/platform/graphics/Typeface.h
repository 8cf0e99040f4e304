#pragma once

#include "platform/graphics/GlyphPages.h"

#include <memory>

namespace olvara {

// How letters are changed while they are drawn, in pixels.
struct LetterShape {
    double size = 0;     // of the font
    double bolder = 0;   // by which strokes grow
    double slant = 0;    // to the right, for each pixel of height
    double widened = 0;  // on all sides, round
    double softened = 0; // to either side of the edge
};

// A TrueType file opened for reading letters. Lengths are in parts of the font's size.
class Typeface : public Counted {
public:
    explicit Typeface(Bytes file); // throws DecodeError
    ~Typeface() override;

    double advance(char32_t letter) const;
    double kerning(char32_t left, char32_t right) const;
    double ascent() const;
    double lineHeight() const;
    bool isHeavy() const; // bold by itself

    GlyphMask draw(char32_t letter, const LetterShape& shape) const; // empty for a space

private:
    struct Inside;
    std::unique_ptr<Inside> inside;
};

} // namespace olvara
