// links: platform_scene3d
#include "platform/graphics/Surface.h"
#include "platform/scene3d/Model.h"
#include "tests/fuzz/Fuzz.h"

#include <cstring>

namespace {

void add(olvara::Bytes& file, std::uint32_t number) {
    const std::size_t end = file.size();
    file.resize(end + sizeof number);
    std::memcpy(&file[end], &number, sizeof number);
}

} // namespace

// The data is the description inside a model file; the numbers that it may point to are always the same.
void olvara::fuzz(std::span<const std::uint8_t> data) {
    constexpr std::uint32_t magic = 0x46546C67, version = 2, json = 0x4E4F534A, binary = 0x004E4942, numbers = 64;
    Bytes file;
    for (const std::uint32_t number : {magic, version, 0u, static_cast<std::uint32_t>(data.size()), json})
        add(file, number);
    file.insert(file.end(), data.begin(), data.end());
    for (const std::uint32_t number : {numbers * 4, binary})
        add(file, number);
    for (std::uint32_t i = 0; i < numbers; ++i)
        add(file, i < 4 ? 0x00020100 : 0x3f800000 + (i << 16)); // corners 0, 1, 2, then reals from 1 up

    const auto surface = make<Surface>(Surface::Kind::none, 1, 1);
    ModelShape::decode(*surface, file);
}
