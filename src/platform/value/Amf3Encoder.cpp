#include "platform/value/Amf3.h"
#include "platform/value/Amf3Marker.h"
#include "platform/value/ByteWriter.h"

#include <algorithm>
#include <bit>
#include <unordered_map>

namespace olvara {

namespace {

constexpr int kMostWhole = (1 << 28) - 1;
constexpr int kLeastWhole = -(1 << 28);
constexpr std::uint32_t kWholeBits = (1u << 29) - 1;

// Writes one value. Texts, lists, objects and bytes that came before are written as their number.
class Amf3Encoder {
public:
    void write(const Value& value) {
        using Type = Value::Type;
        switch (value.type()) {
        case Type::absent:
        case Type::handle: return mark(Amf3Marker::undefined);
        case Type::null: return mark(Amf3Marker::null);
        case Type::flag: return mark(value.toFlag() ? Amf3Marker::yes : Amf3Marker::no);
        case Type::whole:
        case Type::real: return writeNumber(value);
        case Type::text: mark(Amf3Marker::text); return writeText(value.textView());
        case Type::bytes: return writeBytes(value.toBytes());
        case Type::list: return writeList(value.items());
        case Type::object: return writeObject(value.entries());
        }
    }

    Bytes result() { return std::move(out.bytes); }

private:
    void mark(Amf3Marker marker) { out.byte(static_cast<std::uint8_t>(marker)); }

    // 7 bits a byte, the highest first; a fourth byte has 8.
    void writeShort(std::uint32_t number) {
        if (number >= 1u << 21) {
            out.byte(static_cast<std::uint8_t>(number >> 22 | 0x80));
            out.byte(static_cast<std::uint8_t>(number >> 15 | 0x80));
            out.byte(static_cast<std::uint8_t>(number >> 8 | 0x80));
            out.byte(static_cast<std::uint8_t>(number));
            return;
        }
        if (number >= 1u << 14)
            out.byte(static_cast<std::uint8_t>(number >> 14 | 0x80));
        if (number >= 1u << 7)
            out.byte(static_cast<std::uint8_t>(number >> 7 | 0x80));
        out.byte(static_cast<std::uint8_t>(number & 0x7f));
    }

    void writeLength(std::size_t length) {
        if (length > static_cast<std::size_t>(kMostWhole))
            throw std::invalid_argument("AMF3 has no place for a length of " + std::to_string(length));
        writeShort(static_cast<std::uint32_t>(length) << 1 | 1);
    }

    void writeNumber(const Value& value) {
        if (value.type() == Value::Type::whole && value.toWhole() >= kLeastWhole && value.toWhole() <= kMostWhole) {
            mark(Amf3Marker::whole);
            writeShort(static_cast<std::uint32_t>(value.toWhole()) & kWholeBits);
            return;
        }
        mark(Amf3Marker::real);
        out.number(std::bit_cast<std::uint64_t>(value.toReal()), 8);
    }

    void writeText(std::string_view text) {
        if (!text.empty()) { // the empty text has no number
            const auto [known, isNew] = texts.try_emplace(text, texts.size());
            if (!isNew)
                return writeShort(known->second << 1);
        }
        writeLength(text.size());
        out.append(text);
    }

    // Writes the number of what was written before; false for something new.
    bool writeKnown(const void* data) {
        const auto [known, isNew] = written.try_emplace(data, written.size());
        if (isNew)
            return false;
        if (std::ranges::find(around, data) != around.end())
            throw std::invalid_argument("A list or object that contains itself can't be written");
        writeShort(known->second << 1);
        return true;
    }

    void writeBytes(const Bytes& bytes) {
        mark(Amf3Marker::bytes);
        if (writeKnown(&bytes))
            return;
        writeLength(bytes.size());
        out.append(bytes);
    }

    void writeList(const std::vector<Value>& items) {
        mark(Amf3Marker::list);
        if (writeKnown(&items))
            return;
        enter(&items);
        writeLength(items.size());
        writeText({}); // no named entries
        for (const Value& item : items)
            write(item);
        around.pop_back();
    }

    void writeObject(const std::vector<Value::Entry>& entries) {
        mark(Amf3Marker::object);
        if (writeKnown(&entries))
            return;
        enter(&entries);
        const auto unnamed = std::ranges::find(entries, std::string_view(), &Value::Entry::first);
        if (unnamed == entries.end())
            writePlainTraits();
        else
            writeUnnamedEntry(unnamed->second);
        for (const auto& [key, entry] : entries) {
            if (key.empty())
                continue;
            writeText(key);
            write(entry);
        }
        writeText({});
        around.pop_back();
    }

    void writePlainTraits() {
        if (plainTraits >= 0)
            return writeShort(static_cast<std::uint32_t>(plainTraits) << 2 | kObjectWithKnownTraits);
        plainTraits = traits++;
        writeShort(kDynamicObject);
        writeText({}); // no class
    }

    // An empty name ends the list of entries, so such an entry travels as a field that the object's traits name.
    void writeUnnamedEntry(const Value& entry) {
        ++traits;
        writeShort(kDynamicObject | 1 << 4);
        writeText({});
        writeText({});
        write(entry);
    }

    void enter(const void* data) {
        if (around.size() >= kDeepestData)
            throw std::invalid_argument("Data lies deeper than " + std::to_string(kDeepestData) + " lists and objects");
        around.push_back(data);
    }

    ByteWriter out;
    std::unordered_map<std::string_view, std::uint32_t> texts;
    std::unordered_map<const void*, std::uint32_t> written;
    std::vector<const void*> around; // the lists and objects that hold what is being written
    int traits = 0;
    int plainTraits = -1;
};

} // namespace

Bytes encodeAmf3(const Value& value) {
    Amf3Encoder encoder;
    encoder.write(value);
    return encoder.result();
}

} // namespace olvara
