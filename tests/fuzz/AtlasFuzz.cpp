// links: platform_graphics
#include "platform/graphics/Surface.h"
#include "platform/graphics/TextureStore.h"
#include "tests/fuzz/Fuzz.h"

void olvara::fuzz(std::span<const std::uint8_t> data) {
    const auto surface = make<Surface>(Surface::Kind::none, 1, 1);
    TextureStore(*surface).addAtlas({}, make<Picture>(64, 64), textOf(data));
}
