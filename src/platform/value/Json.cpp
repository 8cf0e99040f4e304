#include "platform/value/Json.h"

#include <cmath>
#include <nlohmann/json.hpp>

namespace olvara {

namespace {

using Json = nlohmann::ordered_json;

constexpr double kMostExactWhole = 0x1p53;

bool hasJsonForm(const Value& value) {
    const Value::Type type = value.type();
    return type != Value::Type::absent && type != Value::Type::bytes && type != Value::Type::handle;
}

Json numberToJson(double number) {
    if (number == std::trunc(number) && std::abs(number) <= kMostExactWhole)
        return static_cast<std::int64_t>(number); // written without ".0"
    return number;
}

Json toJson(const Value& value, int depth = 0) {
    if (depth > kDeepestData)
        throw std::invalid_argument("Data lies deeper than " + std::to_string(kDeepestData) + " lists and objects");
    if (!hasJsonForm(value) || value.isNull())
        return nullptr;
    if (value.isNumber())
        return numberToJson(value.toReal());
    if (value.isText())
        return value.toText();
    if (value.isList()) {
        Json::array_t list;
        for (const Value& item : value.items())
            list.push_back(toJson(item, depth + 1));
        return list;
    }
    if (value.isObject()) {
        Json::object_t object;
        for (const auto& [key, entry] : value.entries())
            if (hasJsonForm(entry))
                object.emplace_back(key, toJson(entry, depth + 1));
        return object;
    }
    return value.toFlag();
}

// Builds a value while the parser walks through the text.
class JsonReader : public nlohmann::json_sax<nlohmann::json> {
public:
    Value result;

    bool null() override { return add(nullptr); }
    bool boolean(bool flag) override { return add(flag); }
    bool number_integer(number_integer_t whole) override { return add(whole); }
    bool number_unsigned(number_unsigned_t whole) override { return add(static_cast<std::size_t>(whole)); }
    bool number_float(number_float_t real, const string_t&) override { return add(real); }
    bool string(string_t& text) override { return add(std::move(text)); }
    bool binary(binary_t&) override { return false; } // only in other formats

    bool start_object(std::size_t) override { return enter(Value::object()); }
    bool start_array(std::size_t) override { return enter(Value::list()); }
    bool key(string_t& name) override {
        open.back().key = std::move(name);
        return true;
    }
    bool end_object() override { return leave(); }
    bool end_array() override { return leave(); }

    bool parse_error(std::size_t position, const std::string&, const nlohmann::json::exception& error) override {
        const std::string_view text = error.what(); // after the library's own name for it
        throw DecodeError("JSON, byte " + std::to_string(position) + ": " + std::string(text.substr(text.find("] ") + 2)));
    }

private:
    // A list or object that has begun, with the key that its next entry gets.
    struct Open {
        Value container;
        std::string key;
    };

    bool add(Value value) {
        if (open.empty())
            result = std::move(value);
        else if (open.back().container.isList())
            open.back().container.push(std::move(value));
        else
            open.back().container.set(open.back().key, std::move(value));
        return true;
    }

    bool enter(Value container) {
        if (open.size() >= kDeepestData)
            throw DecodeError("JSON: lists and objects lie deeper than " + std::to_string(kDeepestData));
        add(container);
        open.push_back({std::move(container), {}});
        return true;
    }

    bool leave() {
        open.pop_back();
        return true;
    }

    std::vector<Open> open;
};

} // namespace

std::string encodeJson(const Value& value, int indent) { return toJson(value).dump(indent, ' ', false, Json::error_handler_t::replace); }

Value decodeJson(std::string_view text) {
    JsonReader reader;
    nlohmann::json::sax_parse(text, &reader);
    return reader.result;
}

Value decodeJson(std::span<const std::uint8_t> file) {
    return decodeJson(std::string_view(reinterpret_cast<const char*>(file.data()), file.size()));
}

} // namespace olvara
