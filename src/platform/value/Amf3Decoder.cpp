#include "platform/value/Amf3.h"
#include "platform/value/Amf3Marker.h"
#include "platform/value/ByteReader.h"

#include <bit>
#include <charconv>
#include <deque>
#include <optional>

namespace olvara {

namespace {

// Reads one value. Everything that may come back as a reference is kept in the order in which it began.
class Amf3Decoder {
public:
    Amf3Decoder(std::span<const std::uint8_t> data, std::size_t& memoryLeft) : in(data, "AMF3"), memoryLeft(memoryLeft) {}

    std::size_t position() const { return in.position(); }

    Value read(int depth = 0) {
        const std::uint8_t marker = in.byte();
        switch (static_cast<Amf3Marker>(marker)) {
        case Amf3Marker::undefined: return {};
        case Amf3Marker::null: return nullptr;
        case Amf3Marker::no: return false;
        case Amf3Marker::yes: return true;
        case Amf3Marker::whole: return static_cast<int>(readShort() << 3) >> 3; // the highest of its 29 bits is the sign
        case Amf3Marker::real: return std::bit_cast<double>(in.number(8));
        case Amf3Marker::text: return readText();
        case Amf3Marker::bytes: return readShared(&Amf3Decoder::readBytes, depth);
        case Amf3Marker::list: return readShared(&Amf3Decoder::readList, depth + 1);
        case Amf3Marker::object: return readShared(&Amf3Decoder::readObject, depth + 1);
        }
        in.fail("unknown kind of value " + std::to_string(marker));
    }

private:
    struct Traits {
        std::vector<std::string_view> names;
        bool dynamic;
    };
    struct Shared {
        std::optional<Value> value; // nothing while it is being read
        std::size_t memory = 0;
    };

    // 7 bits a byte, the highest first; a fourth byte has 8.
    std::uint32_t readShort() {
        std::uint32_t number = 0;
        for (int i = 0; i < 3; ++i) {
            const std::uint8_t byte = in.byte();
            number = number << 7 | (byte & 0x7fu);
            if (byte < 0x80)
                return number;
        }
        return number << 8 | in.byte();
    }

    void spend(std::size_t memory) {
        if (memory > memoryLeft)
            in.fail("the data grows too large in memory");
        memoryLeft -= memory;
    }

    std::string_view readText() {
        const std::uint32_t head = readShort();
        std::string_view text;
        if (head & 1) {
            text = in.text(head >> 1);
            if (!text.empty())
                texts.push_back(text);
        } else if (head >> 1 < texts.size()) {
            text = texts[head >> 1];
        } else {
            in.fail("refers to a text that did not come before");
        }
        spend(text.size());
        return text;
    }

    // A list, an object or bytes: either the number of one that came before, or a new one, read by the given function.
    Value readShared(Value (Amf3Decoder::*readNew)(std::uint32_t head, int depth), int depth) {
        if (depth > kDeepestData)
            in.fail("lists and objects lie deeper than " + std::to_string(kDeepestData));
        const std::uint32_t head = readShort();
        if (!(head & 1))
            return knownShared(head >> 1);

        const std::size_t number = shared.size();
        shared.emplace_back();
        const std::size_t memoryBefore = memoryLeft;
        Value value = (this->*readNew)(head >> 1, depth);
        shared[number] = {value, memoryBefore - memoryLeft};
        return value;
    }

    // Counts as much as a copy: whoever walks through the data meets it again.
    Value knownShared(std::uint32_t number) {
        if (number >= shared.size())
            in.fail("refers to a list or object that did not come before");
        if (!shared[number].value)
            in.fail("a list or object contains itself");
        spend(shared[number].memory);
        return *shared[number].value;
    }

    Value readBytes(std::uint32_t length, int) {
        const auto bytes = in.take(length);
        spend(length);
        return Bytes(bytes.begin(), bytes.end());
    }

    // Sparse lists carry items beyond their dense part by name, before it.
    Value readList(std::uint32_t length, int depth) {
        std::vector<std::pair<std::size_t, Value>> sparse;
        for (std::string_view name = readText(); !name.empty(); name = readText()) {
            spend(sizeof(sparse[0]));
            const std::size_t index = indexNamed(name);
            sparse.emplace_back(index, read(depth));
        }

        if (length > in.left())
            in.fail("a list of " + std::to_string(length) + " items is longer than the data");
        spend(length * sizeof(Value));
        std::vector<Value> items;
        items.reserve(length);
        for (std::uint32_t i = 0; i < length; ++i)
            items.push_back(read(depth));
        for (auto& [index, item] : sparse) {
            if (index >= items.size()) {
                spend((index + 1 - items.size()) * sizeof(Value));
                items.resize(index + 1);
            }
            items[index] = std::move(item);
        }
        return Value::list(std::move(items));
    }

    std::size_t indexNamed(std::string_view name) const {
        std::uint32_t index = 0;
        const auto [end, error] = std::from_chars(name.begin(), name.end(), index);
        if (error != std::errc() || end != name.end())
            in.fail("a list has an entry named \"" + std::string(name) + "\"");
        return index;
    }

    Value readObject(std::uint32_t head, int depth) {
        const Traits& traitsOfObject = readTraits(head);
        Value object = Value::object();
        for (const std::string_view name : traitsOfObject.names)
            readEntry(object, name, depth);
        if (traitsOfObject.dynamic)
            for (std::string_view name = readText(); !name.empty(); name = readText())
                readEntry(object, name, depth);
        return object;
    }

    void readEntry(Value& object, std::string_view name, int depth) {
        spend(sizeof(Value::Entry));
        object.set(name, read(depth));
    }

    // The names of fields that all objects of a class have, and whether an object may have others.
    const Traits& readTraits(std::uint32_t head) {
        if (!(head & 1)) {
            if (head >> 1 >= traits.size())
                in.fail("refers to a class that did not come before");
            return traits[head >> 1];
        }
        if (head & 2)
            in.fail("an object has a form of its own");
        const std::uint32_t count = head >> 3;
        readText(); // the class; its objects become plain ones
        if (count > in.left())
            in.fail("a class of " + std::to_string(count) + " fields is longer than the data");
        Traits read{.names = {}, .dynamic = (head & 4) != 0};
        for (std::uint32_t i = 0; i < count; ++i)
            read.names.push_back(readText());
        return traits.emplace_back(std::move(read));
    }

    ByteReader in;
    std::size_t& memoryLeft;
    std::vector<std::string_view> texts;
    std::vector<Shared> shared;
    std::deque<Traits> traits; // they keep their places while more come
};

} // namespace

Amf3Result decodeAmf3(std::span<const std::uint8_t> data, std::size_t& memoryLeft) {
    Amf3Decoder decoder(data, memoryLeft);
    Value value = decoder.read();
    return {std::move(value), decoder.position()};
}

Amf3Result decodeAmf3(std::span<const std::uint8_t> data) {
    std::size_t memoryLeft = kMostDecodedMemory;
    return decodeAmf3(data, memoryLeft);
}

} // namespace olvara
