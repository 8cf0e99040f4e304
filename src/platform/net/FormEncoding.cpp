#include "platform/net/Http.h"

namespace olvara {

namespace {

bool travelsAsItIs(char letter) {
    return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z') || (letter >= '0' && letter <= '9') ||
           std::string_view("-_.~").find(letter) != std::string_view::npos;
}

} // namespace

std::string urlEncode(std::string_view text) {
    constexpr char digits[] = "0123456789ABCDEF";
    std::string encoded;
    for (const char letter : text) {
        if (travelsAsItIs(letter)) {
            encoded += letter;
            continue;
        }
        const auto byte = static_cast<unsigned char>(letter);
        encoded += {'%', digits[byte >> 4], digits[byte & 15]};
    }
    return encoded;
}

std::string formEncode(const std::vector<std::pair<std::string, Value>>& fields) {
    std::string form;
    for (const auto& [name, value] : fields) {
        if (!form.empty())
            form += '&';
        form += urlEncode(name) + "=" + urlEncode(value.textOr("null"));
    }
    return form;
}

} // namespace olvara
