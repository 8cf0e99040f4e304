// links: platform_graphics
#include "platform/graphics/Fonts.h"
#include "platform/graphics/Surface.h"
#include "tests/fuzz/Fuzz.h"

void olvara::fuzz(std::span<const std::uint8_t> data) {
    const auto surface = make<Surface>(Surface::Kind::none, 1, 1);
    const auto sheet = make<Texture>(make<TexturePage>(*surface, make<Picture>(64, 64)), "sheet", Rectangle{0, 0, 64, 64});
    Fonts(*surface).addBitmap("letters", sheet, textOf(data));
}
