// links: platform_net
#include "platform/net/AmfPacket.h"
#include "tests/fuzz/Fuzz.h"

void olvara::fuzz(std::span<const std::uint8_t> data) { encodeAnswer(decodeAmfPacket(data)); }
