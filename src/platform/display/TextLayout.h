#pragma once

#include "platform/display/TextField.h"

#include <string_view>
#include <vector>

namespace olvara {

// A text set into lines, in units from its upper left corner.
struct TextLayout {
    struct Letter {
        char32_t letter;
        double x; // of the pen, from the start of the line
    };
    struct Line {
        std::size_t firstLetter;
        double x, baseLine;
        double width; // up to the last letter that shows
    };

    std::vector<Letter> letters;
    std::vector<Line> lines;
    double width = 0, height = 0;
    bool breaksWords = false; // a word is longer than a line

    std::size_t endOfLine(std::size_t line) const { return line + 1 < lines.size() ? lines[line + 1].firstLetter : letters.size(); }

    // Sets the text in the given size. Lines end at line breaks and, where words wrap, before they are longer than the
    // room.
    static TextLayout of(std::u32string_view text, const Font& font, const TextFormat& format, double size, double room);
    // The same with no more lines, but those of a paragraph are about as long as each other: no word is left alone on the last.
    static TextLayout balanced(std::u32string text, const Font& font, const TextFormat& format, double size, double room);
};

} // namespace olvara
