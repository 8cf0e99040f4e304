// links: platform_value
#include "platform/value/Json.h"
#include "tests/fuzz/Fuzz.h"

#include <cstdlib>

// What could be read can be written, and then stays the same.
void olvara::fuzz(std::span<const std::uint8_t> data) {
    const std::string written = encodeJson(decodeJson(textOf(data)));
    if (encodeJson(decodeJson(written)) != written)
        std::abort();
}
