#include "platform/net/FormEncoding.h"

#include "platform/net/Http.h"

#include <algorithm>
#include <charconv>

namespace olvara {

namespace {

bool travelsAsItIs(char letter) {
    return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z') || (letter >= '0' && letter <= '9') ||
           std::string_view("-_.~").find(letter) != std::string_view::npos;
}

// In a form a blank travels as "+".
std::string formText(std::string_view encoded) {
    std::string text(encoded);
    std::ranges::replace(text, '+', ' ');
    return percentDecode(text);
}

} // namespace

std::string percentDecode(std::string_view encoded) {
    std::string text;
    for (std::size_t i = 0; i < encoded.size(); ++i) {
        unsigned char byte = 0;
        const char* digits = encoded.data() + i + 1;
        if (encoded[i] == '%' && i + 2 < encoded.size() && std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
            text += static_cast<char>(byte);
            i += 2;
        } else {
            text += encoded[i];
        }
    }
    return text;
}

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

Value formDecode(std::string_view form) {
    Value fields = Value::object();
    while (!form.empty()) {
        const std::string_view field = form.substr(0, form.find('&'));
        form.remove_prefix(std::min(form.size(), field.size() + 1));
        const std::size_t sign = std::min(field.find('='), field.size());
        fields.set(formText(field.substr(0, sign)), formText(field.substr(std::min(sign + 1, field.size()))));
    }
    return fields;
}

} // namespace olvara
