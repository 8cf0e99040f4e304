#pragma once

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

// A typeface, vector or bitmap. Glyph pictures come from pages shared by all texts of one look, so that they are drawn
// together. A glyph can carry a firm outline in one go, which is far cheaper than a filter for each text.
class Font : public Counted {
public:
    virtual Glyph glyph(char32_t letter, double size, double pixelsPerUnit) = 0;
    virtual double advance(char32_t letter, double size) const = 0; // to lay a text out without drawing it
    virtual double kerning(char32_t left, char32_t right, double size) const = 0;
    virtual double ascent(double size) const = 0;
    virtual double descent(double size) const = 0; // positive
    virtual double lineHeight(double size) const = 0;
    virtual bool coloured() const { return false; } // bitmap fonts keep their own colours
};

// The typefaces of an application by name. An unknown name gives the vector font that was added first; without any, a
// font whose letters have sizes but no pictures, so that everything can be laid out without content.
class Fonts {
public:
    explicit Fonts(Surface& surface);
    ~Fonts();

    void addVector(std::string name, Bytes file);                                    // TrueType; throws DecodeError
    void addBitmap(std::string name, Ref<Texture> letters, std::string_view description); // XML; throws DecodeError
    bool has(std::string_view name) const;
    Ref<Font> find(std::string_view name) const;

private:
    struct Inside;
    std::unique_ptr<Inside> inside;
};

} // namespace olvara
