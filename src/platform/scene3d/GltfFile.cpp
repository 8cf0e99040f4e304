#include "platform/scene3d/GltfFile.h"

#include "platform/value/Json.h"

#include <cstring>

namespace olvara {

namespace {

constexpr std::uint32_t kMagic = 0x46546C67, kJson = 0x4E4F534A, kBinary = 0x004E4942;

[[noreturn]] void fail(const std::string& why) { throw DecodeError("model: " + why); }

template <class T> T numberAt(std::span<const std::uint8_t> data, std::size_t at) {
    T number;
    std::memcpy(&number, &data[at], sizeof(T));
    return number;
}

// How a kind of number is stored and read.
struct NumberKind {
    int code;
    std::size_t size;
    float (*read)(std::span<const std::uint8_t> data, std::size_t at);
    float largest; // what 1 is written as in normalised numbers
};
template <class T> float readAs(std::span<const std::uint8_t> data, std::size_t at) { return static_cast<float>(numberAt<T>(data, at)); }
constexpr NumberKind kNumberKinds[] = {
    {5121, 1, readAs<std::uint8_t>, 255},
    {5123, 2, readAs<std::uint16_t>, 65535},
    {5126, 4, readAs<float>, 1},
};

const NumberKind& kindOf(int code) {
    for (const NumberKind& kind : kNumberKinds)
        if (kind.code == code)
            return kind;
    fail("numbers of kind " + std::to_string(code) + " aren't known");
}

// A length or place in the file, which can't be negative.
std::size_t placeOf(const Value& value) {
    const int place = value.toWhole();
    if (place < 0)
        fail("a place before its beginning");
    return static_cast<std::size_t>(place);
}

} // namespace

GltfFile::GltfFile(std::span<const std::uint8_t> file) {
    if (file.size() < 12 || numberAt<std::uint32_t>(file, 0) != kMagic)
        fail("not a binary glTF file");
    if (numberAt<std::uint32_t>(file, 4) != 2)
        fail("not version 2");

    std::span<const std::uint8_t> rest = file.subspan(12);
    while (rest.size() >= 8) {
        const auto length = numberAt<std::uint32_t>(rest, 0), kind = numberAt<std::uint32_t>(rest, 4);
        if (length > rest.size() - 8)
            fail("its end is missing");
        const auto content = rest.subspan(8, length);
        if (kind == kJson)
            description = decodeJson(content);
        if (kind == kBinary)
            binary = content;
        rest = rest.subspan(8 + length);
    }
    if (!description.isObject())
        fail("no description");
}

std::span<const std::uint8_t> GltfFile::bytes(const Value& bufferView) const {
    const Value& view = description["bufferViews"][bufferView.wholeOr(-1)];
    const std::size_t start = placeOf(view["byteOffset"]), length = placeOf(view["byteLength"]);
    if (!view.isObject() || start > binary.size() || length > binary.size() - start)
        fail("data that it doesn't hold");
    return binary.subspan(start, length);
}

std::vector<float> GltfFile::numbers(const Value& index, int perElement) const {
    if (index.isNothing())
        return {};
    const Value& accessor = description["accessors"][index.toWhole()];
    const std::span<const std::uint8_t> data = bytes(accessor["bufferView"]);
    const NumberKind& kind = kindOf(accessor["componentType"].toWhole());
    const std::size_t start = placeOf(accessor["byteOffset"]), count = placeOf(accessor["count"]);
    const std::size_t size = kind.size * static_cast<std::size_t>(perElement);
    const std::size_t given = placeOf(description["bufferViews"][accessor["bufferView"].toWhole()]["byteStride"]);
    const std::size_t step = given == 0 ? size : given;
    if (count == 0)
        return {};
    if (start > data.size() || size > data.size() - start || (count - 1) > (data.size() - start - size) / step)
        fail("more numbers than it holds");

    const float unit = accessor["normalized"].toFlag() ? 1 / kind.largest : 1;
    std::vector<float> numbers;
    numbers.reserve(count * static_cast<std::size_t>(perElement));
    for (std::size_t element = 0; element < count; ++element)
        for (std::size_t i = 0; i < static_cast<std::size_t>(perElement); ++i)
            numbers.push_back(unit * kind.read(data, start + element * step + i * kind.size));
    return numbers;
}

} // namespace olvara
