#include "platform/display/TextLayout.h"

#include <algorithm>
#include <limits>

namespace olvara {

namespace {

// Puts words one after another and begins a new line where one doesn't fit.
class Setter {
public:
    Setter(const Font& font, const TextFormat& format, double size, double room)
        : font(font), format(format), size(size), room(format.wordWrap ? room : std::numeric_limits<double>::infinity()) {}

    void beginLine() {
        const double step = font.lineHeight(size) + format.leading;
        const double baseLine = font.ascent(size) + static_cast<double>(layout.lines.size()) * step;
        layout.lines.push_back({layout.letters.size(), 0, baseLine, 0});
        pen = 0;
    }

    void addSpace(char32_t space) { put(space, font.advance(space, size)); }

    void addWord(std::u32string_view word) {
        if (pen > 0 && pen + widthOf(word) > room)
            beginLine();
        for (std::size_t i = 0; i < word.size(); ++i) {
            const double advance = font.advance(word[i], size);
            const double closer = i > 0 ? kerning(word[i - 1], word[i]) : 0;
            if (pen > 0 && pen + closer + advance > room) { // even a line of its own is too short for the word
                beginLine();
                layout.breaksWords = true;
            } else {
                pen += closer;
            }
            put(word[i], advance);
            layout.lines.back().width = pen;
        }
    }

    TextLayout finish() {
        for (const auto& line : layout.lines)
            layout.width = std::max(layout.width, line.width);
        layout.height = layout.lines.back().baseLine - font.ascent(size) + font.lineHeight(size);
        return std::move(layout);
    }

private:
    double kerning(char32_t left, char32_t right) const { return format.kerning ? font.kerning(left, right, size) : 0; }

    double widthOf(std::u32string_view word) const {
        double width = 0;
        for (std::size_t i = 0; i < word.size(); ++i)
            width += font.advance(word[i], size) + (i > 0 ? kerning(word[i - 1], word[i]) : 0);
        return width;
    }

    void put(char32_t letter, double advance) {
        layout.letters.push_back({letter, pen});
        pen += advance;
    }

    const Font& font;
    const TextFormat& format;
    const double size, room;
    TextLayout layout;
    double pen = 0;
};

bool isSpace(char32_t letter) { return letter == ' ' || letter == '\t'; }
bool isLineBreak(char32_t letter) { return letter == '\n' || letter == '\r'; }

// Of all layouts with as few lines as the room allows.
TextLayout narrowest(std::u32string_view paragraph, const Font& font, const TextFormat& format, double size, double room) {
    constexpr double kStep = 2; // units
    TextLayout layout = TextLayout::of(paragraph, font, format, size, room);
    double tooNarrow = layout.lines.size() > 1 ? 0 : layout.width;
    while (layout.width - tooNarrow > kStep) {
        const double middle = (tooNarrow + layout.width) / 2;
        TextLayout narrower = TextLayout::of(paragraph, font, format, size, middle);
        if (narrower.lines.size() == layout.lines.size() && !narrower.breaksWords)
            layout = std::move(narrower);
        else
            tooNarrow = middle;
    }
    return layout;
}

} // namespace

TextLayout TextLayout::of(std::u32string_view text, const Font& font, const TextFormat& format, double size, double room) {
    Setter setter(font, format, size, room);
    setter.beginLine();
    for (std::size_t at = 0; at < text.size();) {
        if (isLineBreak(text[at])) {
            at += text.substr(at).starts_with(U"\r\n") ? 2 : 1;
            setter.beginLine();
        } else if (isSpace(text[at])) {
            setter.addSpace(text[at++]);
        } else {
            const std::size_t from = at;
            while (at < text.size() && !isSpace(text[at]) && !isLineBreak(text[at]))
                ++at;
            setter.addWord(text.substr(from, at - from));
        }
    }
    return setter.finish();
}

TextLayout TextLayout::balanced(std::u32string text, const Font& font, const TextFormat& format, double size, double room) {
    for (auto from = text.begin(); from != text.end();) {
        const auto to = std::find_if(from, text.end(), isLineBreak);
        const TextLayout paragraph = narrowest({from, to}, font, format, size, room);
        for (std::size_t line = 1; line < paragraph.lines.size() && !paragraph.breaksWords; ++line)
            *(from + static_cast<std::ptrdiff_t>(paragraph.lines[line].firstLetter) - 1) = '\n'; // in place of a space
        from = to == text.end() ? to : to + 1;
    }
    return of(text, font, format, size, room);
}

} // namespace olvara
