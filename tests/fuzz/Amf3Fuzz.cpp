// links: platform_value
#include "platform/value/Amf3.h"
#include "tests/fuzz/Fuzz.h"

#include <cstdlib>

// What could be read can be written, and then stays the same.
void olvara::fuzz(std::span<const std::uint8_t> data) {
    const Bytes written = encodeAmf3(decodeAmf3(data).value);
    if (encodeAmf3(decodeAmf3(written).value) != written)
        std::abort();
}
