#include "tests/server/Visitor.h"

#include <bit>
#include <charconv>
#include <cmath>

namespace olvara {

namespace {

std::string bigEndian(std::uint64_t number, int bytes) {
    std::string text;
    for (int i = bytes - 1; i >= 0; --i)
        text += static_cast<char>(number >> 8 * i);
    return text;
}

std::string named(const std::string& text) { return bigEndian(text.size(), 2) + text; }

// A number of 29 bits, 7 to a byte.
std::string shortNumber(std::uint32_t number) {
    if (number < 0x80)
        return bigEndian(number, 1);
    if (number < 0x4000)
        return bigEndian((number >> 7) | 0x80, 1) + bigEndian(number & 0x7f, 1);
    if (number < 0x200000)
        return bigEndian((number >> 14) | 0x80, 1) + bigEndian(((number >> 7) & 0x7f) | 0x80, 1) + bigEndian(number & 0x7f, 1);
    return bigEndian((number >> 22) | 0x80, 1) + bigEndian(((number >> 15) & 0x7f) | 0x80, 1) +
           bigEndian(((number >> 8) & 0x7f) | 0x80, 1) + bigEndian(number & 0xff, 1);
}

std::string lengthAndText(const std::string& text) { return shortNumber(static_cast<std::uint32_t>(text.size() << 1 | 1)) + text; }

// A value in full: nothing refers back to what came before.
std::string written(const Value& value) {
    constexpr double kMostWhole = 0x10000000;
    switch (value.type()) {
    case Value::Type::null: return "\x01";
    case Value::Type::flag: return value.toFlag() ? "\x03" : "\x02";
    case Value::Type::whole:
        if (std::abs(value.toReal()) < kMostWhole)
            return "\x04" + shortNumber(static_cast<std::uint32_t>(value.toWhole()) & 0x1fffffff);
        [[fallthrough]];
    case Value::Type::real: return "\x05" + bigEndian(std::bit_cast<std::uint64_t>(value.toReal()), 8);
    case Value::Type::text: return "\x06" + lengthAndText(value.toText());
    case Value::Type::list: {
        std::string bytes = "\x09" + shortNumber(static_cast<std::uint32_t>(value.size() << 1 | 1)) + "\x01";
        for (const Value& item : value.items())
            bytes += written(item);
        return bytes;
    }
    case Value::Type::object: {
        std::string bytes = "\x0a\x0b\x01";
        for (const auto& [name, entry] : value.entries())
            bytes += lengthAndText(name) + written(entry);
        return bytes + "\x01";
    }
    default: return std::string(1, '\0');
    }
}

std::string packet(const Value& user, const std::string& target, const Value& arguments) {
    const std::string header = "\x11" + written(user);
    std::string body = "\x0a" + bigEndian(arguments.size(), 4);
    for (const Value& argument : arguments.items())
        body += "\x11" + written(argument);
    return bigEndian(3, 2) + bigEndian(1, 2) + named("userData") + bigEndian(0, 1) + bigEndian(header.size(), 4) + header +
           bigEndian(1, 2) + named(target) + named("/1") + bigEndian(body.size(), 4) + body;
}

Visitor::Answer answerOf(const httplib::Result& result) {
    return result ? Visitor::Answer{result->status, result->body} : Visitor::Answer{};
}

} // namespace

httplib::Client connectionTo(int port) {
    httplib::Client client("127.0.0.1", port);
    client.set_read_timeout(std::chrono::minutes(1));
    client.set_write_timeout(std::chrono::minutes(1));
    return client;
}

Visitor::Answer Visitor::post(const std::string& path, const Fields& fields) const {
    return answerOf(connectionTo(port).Post(path, fields));
}

Visitor::Answer Visitor::post(const std::string& path, const std::string& body, const std::string& type) const {
    return answerOf(connectionTo(port).Post(path, body, type));
}

Visitor::Answer Visitor::get(const std::string& path) const { return answerOf(connectionTo(port).Get(path)); }

Visitor::Answer Visitor::callRaw(const std::string& target, const Value& arguments) const {
    const Value user = Value::object({{"userId", userId}, {"password", password}, {"isGuest", true}});
    return post("/gateway", packet(user, target, arguments), "application/x-amf");
}

Value Visitor::call(const std::string& target, const Value& arguments) const {
    const Answer answer = callRaw(target, arguments);
    return answer.status == 200 ? decode(answer).messages.at(0).value : Value();
}

Value Visitor::batch(const std::vector<Queued>& calls) {
    static int made = 0;
    Value records = Value::list();
    for (const auto& [name, arguments, id] : calls)
        records.push(Value::object({{"service", name.substr(0, name.find('.'))},
                                    {"method", name.substr(name.find('.') + 1)},
                                    {"params", decodeJson(arguments)},
                                    {"pendingAnswer", true},
                                    {"id", id.empty() ? "call " + std::to_string(++made) : id}}));
    return Value::list({records});
}

Value Visitor::queue(const std::vector<Queued>& calls) const { return call("CallsService.processCalls", batch(calls)); }

AmfPacket decode(const Visitor::Answer& answer) {
    return decodeAmfPacket({reinterpret_cast<const std::uint8_t*>(answer.text.data()), answer.text.size()});
}

std::string bytesFromHex(std::string_view digits) {
    std::string bytes;
    for (std::size_t i = 0; i < digits.size(); i += 2) {
        unsigned char byte = 0;
        std::from_chars(digits.data() + i, digits.data() + i + 2, byte, 16);
        bytes += static_cast<char>(byte);
    }
    return bytes;
}

std::string hexFromBytes(std::string_view bytes) {
    std::string digits;
    for (const unsigned char byte : bytes) {
        digits += "0123456789abcdef"[byte >> 4];
        digits += "0123456789abcdef"[byte & 15];
    }
    return digits;
}

} // namespace olvara
