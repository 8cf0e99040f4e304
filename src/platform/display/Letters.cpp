#include "platform/display/Letters.h"

namespace olvara {

namespace {

constexpr char32_t kReplacement = 0xFFFD;

// How a letter of so many bytes begins, and from which code on it needs them.
struct Form {
    int bytes;
    unsigned char mask, lead;
    char32_t least;
};
constexpr Form kForms[] = {{1, 0x80, 0x00, 0}, {2, 0xE0, 0xC0, 0x80}, {3, 0xF0, 0xE0, 0x800}, {4, 0xF8, 0xF0, 0x10000}};

bool isLetter(char32_t code) { return code <= 0x10FFFF && (code < 0xD800 || code > 0xDFFF); }

// Reads one letter and moves on behind it, at least by one byte.
char32_t readLetter(std::string_view text, std::size_t& at) {
    const auto first = static_cast<unsigned char>(text[at++]);
    for (const Form& form : kForms) {
        if ((first & form.mask) != form.lead)
            continue;
        char32_t code = first & ~form.mask;
        std::size_t next = at;
        for (int i = 1; i < form.bytes; ++i, ++next) {
            if (next >= text.size() || (static_cast<unsigned char>(text[next]) & 0xC0) != 0x80)
                return kReplacement;
            code = code << 6 | (text[next] & 0x3F);
        }
        if (code < form.least || !isLetter(code))
            return kReplacement;
        at = next;
        return code;
    }
    return kReplacement;
}

} // namespace

std::u32string lettersOf(std::string_view text) {
    std::u32string letters;
    letters.reserve(text.size());
    for (std::size_t at = 0; at < text.size();)
        letters += readLetter(text, at);
    return letters;
}

std::string textOf(std::u32string_view letters) {
    std::string text;
    for (const char32_t letter : letters) {
        const char32_t code = isLetter(letter) ? letter : kReplacement;
        int extra = code < 0x80 ? 0 : code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
        text += static_cast<char>(kForms[extra].lead | code >> (6 * extra));
        while (extra-- > 0)
            text += static_cast<char>(0x80 | (code >> (6 * extra) & 0x3F));
    }
    return text;
}

} // namespace olvara
