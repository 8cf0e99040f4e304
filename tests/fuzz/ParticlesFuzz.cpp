// links: platform_particles
#include "platform/particles/ParticleDescription.h"
#include "tests/fuzz/Fuzz.h"

void olvara::fuzz(std::span<const std::uint8_t> data) { ParticleDescription::decode(textOf(data)); }
