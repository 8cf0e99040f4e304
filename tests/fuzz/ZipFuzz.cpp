// links: platform_files
#include "platform/files/Compression.h"
#include "tests/fuzz/Fuzz.h"

void olvara::fuzz(std::span<const std::uint8_t> data) { unzip(data, 1u << 24); }
