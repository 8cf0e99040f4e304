#pragma once

#include "platform/graphics/Filter.h"
#include "platform/graphics/Texture.h"

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace olvara {

// How a letter is drawn: its picture and its place relative to the pen, in units at the size asked for.
struct Glyph {
    Ref<Texture> texture; // none for a space
    double x = 0, y = 0;  // upper left corner from the pen on the base line, y down
    double width = 0, height = 0;
    double advance = 0;
};

// A typeface, vector or bitmap. Glyph pictures come from pages shared by all texts, so that they are drawn together. A
// glyph can be its outline instead, widened or blurred: drawn beneath the letters it is far cheaper than a filter for
// each text (see LetterLayers.h).
class Font : public Counted {
public:
    virtual Glyph glyph(char32_t letter, double size, double pixelsPerUnit, const Outline& outline = {}) = 0;
    virtual double advance(char32_t letter, double size) const = 0;
    virtual double kerning(char32_t left, char32_t right, double size) const = 0;
    virtual double ascent(double size) const = 0;
    virtual double lineHeight(double size) const = 0;
    virtual bool coloured() const { return false; } // bitmap fonts keep their own colours and have no outlines
};

// The typefaces of an application by name. An unknown name gives the vector font that was added first; without any, a
// font whose letters have sizes but no pictures, so that everything can be laid out without content.
class Fonts {
public:
    explicit Fonts(Surface& surface);
    ~Fonts();

    void addVector(std::string name, Bytes file); // TrueType; throws DecodeError
    // The description (XML) counts in the units of the letter sheet. Throws DecodeError.
    void addBitmap(std::string name, Ref<Texture> letters, std::string_view description);
    bool has(std::string_view name) const;
    // Vector fonts can be made bold, unless they are heavy by themselves, and slanted.
    Ref<Font> find(std::string_view name, bool bold = false, bool italic = false) const;

private:
    struct Inside;
    std::unique_ptr<Inside> inside;
};

} // namespace olvara
