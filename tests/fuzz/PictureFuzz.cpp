// links: platform_graphics
#include "platform/graphics/Picture.h"
#include "tests/fuzz/Fuzz.h"

void olvara::fuzz(std::span<const std::uint8_t> data) { decodePicture(data); }
