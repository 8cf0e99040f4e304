#include "platform/base/Log.h"
#include "platform/value/DecodeError.h"
#include "tests/fuzz/Fuzz.h"

#include <cstddef>

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
    olvara::sendLogTo([](std::string_view) {});
    try {
        olvara::fuzz({bytes, size});
    } catch (const olvara::DecodeError&) {
    }
    return 0;
}
