#include "platform/net/AmfPacket.h"

#include "platform/value/ByteReader.h"
#include "platform/value/ByteWriter.h"

#include <stdexcept>

namespace olvara {

namespace {

// The packet itself is older than AMF3: its values begin with one of these bytes.
constexpr std::uint8_t kAmf3Value = 0x11;
constexpr std::uint8_t kArguments = 0x0a;

constexpr std::uint16_t kVersion = 3;
constexpr std::size_t kMostParts = 0xffff; // headers, messages, and bytes of a name

void writePartCount(ByteWriter& out, std::size_t count) {
    if (count > kMostParts)
        throw std::invalid_argument("An AMF packet has no place for " + std::to_string(count) + " parts or letters");
    out.number(count, 2);
}

void writeName(ByteWriter& out, std::string_view name) {
    writePartCount(out, name.size());
    out.append(name);
}

Bytes amf3Value(const Value& value) {
    Bytes bytes = encodeAmf3(value);
    bytes.insert(bytes.begin(), kAmf3Value);
    return bytes;
}

Bytes argumentList(const Value& arguments) {
    ByteWriter out;
    out.byte(kArguments);
    out.number(arguments.size(), 4);
    for (const Value& argument : arguments.items())
        out.append(amf3Value(argument));
    return out.bytes;
}

void writeBody(ByteWriter& out, const Bytes& body) {
    out.number(body.size(), 4);
    out.append(body);
}

Bytes encode(const AmfPacket& packet, Bytes (*bodyOf)(const Value&)) {
    ByteWriter out;
    out.number(kVersion, 2);
    writePartCount(out, packet.headers.size());
    for (const auto& header : packet.headers) {
        writeName(out, header.name);
        out.byte(header.mustUnderstand ? 1 : 0);
        writeBody(out, amf3Value(header.value));
    }
    writePartCount(out, packet.messages.size());
    for (const auto& message : packet.messages) {
        writeName(out, message.target);
        writeName(out, message.response);
        writeBody(out, bodyOf(message.value));
    }
    return out.bytes;
}

// Reads a packet to its last byte.
class PacketReader {
public:
    explicit PacketReader(std::span<const std::uint8_t> data) : in(data, "AMF packet") {}

    AmfPacket read() {
        const auto version = in.number(2);
        if (version != kVersion)
            in.fail("unknown version " + std::to_string(version));
        AmfPacket packet;
        for (auto headers = in.number(2); headers > 0; --headers) {
            const std::string name = readName();
            const bool mustUnderstand = in.byte() != 0;
            packet.headers.push_back({name, mustUnderstand, readBody()});
        }
        for (auto messages = in.number(2); messages > 0; --messages) {
            const std::string target = readName(), response = readName();
            packet.messages.push_back({target, response, readBody()});
        }
        if (in.left() > 0)
            in.fail("goes on after its last message");
        return packet;
    }

private:
    std::string readName() { return std::string(in.text(in.number(2))); }

    Value readBody() {
        const std::uint64_t length = in.number(4);
        const std::size_t start = in.position();
        const Value value = in.left() > 0 && in.rest()[0] == kArguments ? readArguments() : readValue();
        if (in.position() - start != length)
            in.fail("a value of " + std::to_string(in.position() - start) + " bytes is said to have " + std::to_string(length));
        return value;
    }

    Value readArguments() {
        in.skip(1);
        Value arguments = Value::list();
        for (auto count = in.number(4); count > 0; --count)
            arguments.push(readValue());
        return arguments;
    }

    Value readValue() {
        if (in.byte() != kAmf3Value)
            in.fail("a value is not in AMF3");
        const Amf3Result read = decodeAmf3(in.rest(), memoryLeft);
        in.skip(read.length);
        return read.value;
    }

    ByteReader in;
    std::size_t memoryLeft = kMostDecodedMemory;
};

} // namespace

Bytes encodeRequest(const AmfPacket& packet) { return encode(packet, argumentList); }

Bytes encodeAnswer(const AmfPacket& packet) { return encode(packet, amf3Value); }

AmfPacket decodeAmfPacket(std::span<const std::uint8_t> data) { return PacketReader(data).read(); }

} // namespace olvara
