#pragma once

#include "platform/display/DisplayObject.h"
#include "platform/graphics/Fonts.h"
#include "platform/graphics/LetterLayers.h"

#include <memory>
#include <span>
#include <string>

namespace olvara {

enum class Align { left, centre, right, top, bottom };
enum class AutoSize { none, vertical, horizontal, both };

// How a text looks.
struct TextFormat {
    std::string font{};
    double size = 12;
    std::uint32_t rgb = 0x000000;
    bool bold = false, italic = false, underline = false, kerning = true;
    Align horizontal = Align::centre; // left, centre, right
    Align vertical = Align::centre;   // top, centre, bottom
    bool wordWrap = true;
    double leading = 0; // more space between lines
    bool border = false;
    bool operator==(const TextFormat&) const = default;
};

// A text inside a field. The field's size counts as its bounds, not the letters'; setting width or height changes it and
// never stretches the letters.
class TextField : public DisplayObject {
public:
    TextField(const Fonts& fonts, double width, double height, std::string text, TextFormat format);
    ~TextField() override;

    const std::string& text() const { return content; }
    void setText(std::string text);
    const TextFormat& format() const { return look; }
    void setFormat(TextFormat format);

    void setSize(double width, double height); // of the field
    void setWidth(double width) override;
    void setHeight(double height) override;
    void setAutoSize(AutoSize mode); // the new size can be read at once
    void setShrinkToFit(bool shrinks); // smaller letters where the text doesn't fit; never larger ones
    bool shrinksToFit() const { return shrinks; }
    Rectangle textBounds() const; // of the letters, in own coordinates

    Rectangle ownBounds() const override;
    void draw(Canvas& canvas, const DrawState& state) override;

protected:
    void drawFiltered(Canvas& canvas, const DrawState& state, Filter& filter) override;

private:
    struct Typeset;
    Typeset& typeset() const;
    double fittingSize(const Font& font, std::u32string_view letters) const;
    void drawLayers(Canvas& canvas, const DrawState& state, std::span<const LetterLayer> layers) const;
    void drawLines(Canvas& canvas, const DrawState& state) const;

    const Fonts& fonts;
    double fieldWidth, fieldHeight;
    std::string content;
    TextFormat look;
    AutoSize sizing = AutoSize::none;
    bool shrinks = false;
    mutable std::unique_ptr<Typeset> typesetNow; // none after a change
};

} // namespace olvara
