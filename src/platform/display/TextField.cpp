#include "platform/display/TextField.h"

#include "platform/display/Corners.h"
#include "platform/display/LetterPictures.h"
#include "platform/display/Letters.h"
#include "platform/display/TextLayout.h"

#include <cmath>
#include <limits>

namespace olvara {

namespace {

constexpr double kSmallestSize = 1;    // of letters, in units
constexpr double kSizeStep = 0.5;      // by which letters shrink
constexpr double kUnderlineDepth = 0.1, kUnderlineWidth = 0.06; // times the size of the letters
constexpr double kBorderWidth = 1;

// The part of the spare room that stands before a text.
double before(Align align) {
    switch (align) {
    case Align::left:
    case Align::top: return 0;
    case Align::centre: return 0.5;
    default: return 1;
    }
}

bool growsAcross(AutoSize sizing) { return sizing == AutoSize::horizontal || sizing == AutoSize::both; }
bool growsDown(AutoSize sizing) { return sizing == AutoSize::vertical || sizing == AutoSize::both; }

} // namespace

// The text as it stands in its field.
struct TextField::Typeset {
    Ref<Font> font;
    double size; // of the letters
    TextLayout layout;
    double width, height; // of the field
    LetterPictures pictures{};
};

TextField::TextField(const Fonts& fonts, double width, double height, std::string text, TextFormat format)
    : fonts(fonts), fieldWidth(width), fieldHeight(height), content(std::move(text)), look(std::move(format)) {}

TextField::~TextField() = default;

void TextField::setText(std::string text) {
    if (content == text)
        return;
    content = std::move(text);
    typesetNow = nullptr;
}

void TextField::setFormat(TextFormat format) {
    if (look == format)
        return;
    look = std::move(format);
    typesetNow = nullptr;
}

void TextField::setSize(double width, double height) {
    if (fieldWidth == width && fieldHeight == height)
        return;
    fieldWidth = width;
    fieldHeight = height;
    typesetNow = nullptr;
}

void TextField::setWidth(double width) { setSize(ownLength(width, scaleX()), fieldHeight); }
void TextField::setHeight(double height) { setSize(fieldWidth, ownLength(height, scaleY())); }

void TextField::setAutoSize(AutoSize mode) {
    sizing = mode;
    typesetNow = nullptr;
}

void TextField::setShrinkToFit(bool shrink) {
    shrinks = shrink;
    typesetNow = nullptr;
}

Rectangle TextField::ownBounds() const {
    if (sizing == AutoSize::none)
        return {0, 0, fieldWidth, fieldHeight};
    const Typeset& set = typeset();
    return {0, 0, set.width, set.height};
}

Rectangle TextField::textBounds() const {
    const Typeset& set = typeset();
    const double width = set.layout.width, height = set.layout.height;
    return {(set.width - width) * before(look.horizontal), (set.height - height) * before(look.vertical), width, height};
}

TextField::Typeset& TextField::typeset() const {
    if (typesetNow)
        return *typesetNow;

    const Ref<Font> font = fonts.find(look.font, look.bold, look.italic);
    const std::u32string letters = lettersOf(content);
    const double size = shrinks && sizing == AutoSize::none ? fittingSize(*font, letters) : std::max(kSmallestSize, look.size);
    const double room = growsAcross(sizing) ? std::numeric_limits<double>::infinity() : fieldWidth;
    TextLayout layout = TextLayout::of(letters, *font, look, size, room);
    if (look.horizontal == Align::centre && layout.lines.size() > 1)
        layout = TextLayout::balanced(letters, *font, look, size, room);
    const double width = growsAcross(sizing) ? layout.width : fieldWidth;
    const double height = growsDown(sizing) ? layout.height : fieldHeight;

    const double top = (height - layout.height) * before(look.vertical);
    for (TextLayout::Line& line : layout.lines) {
        line.x = (width - line.width) * before(look.horizontal);
        line.baseLine += top;
    }
    typesetNow = std::make_unique<Typeset>(Typeset{font, size, std::move(layout), width, height});
    return *typesetNow;
}

// The largest size, up to the wanted one, at which the whole text stands in the field.
double TextField::fittingSize(const Font& font, std::u32string_view letters) const {
    const auto fits = [&](double size) {
        const TextLayout layout = TextLayout::of(letters, font, look, size, fieldWidth);
        return layout.width <= fieldWidth && layout.height <= fieldHeight && !layout.breaksWords;
    };
    const double wanted = std::max(kSmallestSize, look.size);
    if (fits(wanted))
        return wanted;

    double small = kSmallestSize, large = wanted;
    while (large - small > kSizeStep) {
        const double middle = std::round((small + large) / 2 / kSizeStep) * kSizeStep;
        (fits(middle) ? small : large) = middle;
    }
    return small;
}

void TextField::draw(Canvas& canvas, const DrawState& state) {
    const std::uint32_t rgb = typeset().font->coloured() ? 0xFFFFFF : look.rgb;
    const LetterLayer plain{.shift = {}, .outline = {}, .rgb = rgb};
    drawLayers(canvas, state, {&plain, 1});
}

void TextField::drawFiltered(Canvas& canvas, const DrawState& state, Filter& filter) {
    const auto layers = typeset().font->coloured() ? std::nullopt : letterLayers(&filter, look.rgb);
    if (!layers) {
        DisplayObject::drawFiltered(canvas, state, filter);
        return;
    }
    if (layers->size() == 1 || state.alpha >= 1) {
        drawLayers(canvas, state, *layers);
        return;
    }

    // The outlines must not shine through the letters while the text fades.
    canvas.beginFiltered(coveredWith(filter, state.toPixels));
    drawLayers(canvas, {state.toPixels, 1}, *layers);
    canvas.endFiltered(state.alpha);
}

void TextField::drawLayers(Canvas& canvas, const DrawState& state, std::span<const LetterLayer> layers) const {
    Typeset& set = typeset();
    set.pictures.prepare(set.layout, *set.font, set.size, state.toPixels, layers);
    set.pictures.draw(canvas, state, layers);
    if (look.underline || look.border)
        drawLines(canvas, state);
}

void TextField::drawLines(Canvas& canvas, const DrawState& state) const {
    const Typeset& set = typeset();
    const auto drawLine = [&](const Rectangle& place) {
        drawQuad(canvas, whitePart(canvas), state.toPixels, place, vertexColour(look.rgb, state.alpha));
    };
    if (look.underline)
        for (const auto& line : set.layout.lines)
            drawLine({line.x, line.baseLine + set.size * kUnderlineDepth, line.width, set.size * kUnderlineWidth});
    if (look.border) {
        drawLine({0, 0, set.width, kBorderWidth});
        drawLine({0, set.height - kBorderWidth, set.width, kBorderWidth});
        drawLine({0, 0, kBorderWidth, set.height});
        drawLine({set.width - kBorderWidth, 0, kBorderWidth, set.height});
    }
}

} // namespace olvara
