#pragma once

#include "platform/display/Container.h"
#include "platform/particles/ParticleSystem.h"

namespace olvara {

// Bursts and clouds of particles that come, fade and clean up after themselves.
class PEUtil {
public:
    static constexpr double FADE_IN_TIME = 0.3; // seconds
    static constexpr double FADE_OUT_TIME = 0.3;

    // Begins after the delay and lasts for the duration, seconds both; -1: until it is cleaned away.
    static Ref<ParticleSystem> show(const Ref<Container>& parent, const ParticleDescription& definition, const Ref<Texture>& texture,
                                    double duration, double x = 0, double y = 0, bool faded = true, double delay = 0);
    // The same with particles of another kind.
    static void show(const Ref<Container>& parent, const Ref<ParticleSystem>& system, double duration, double x, double y, bool faded,
                     double delay);

    static void cleanPS(const Ref<ParticleSystem>& system, bool faded = true);
    static void cleanAllCurrent(bool faded = false);
};

} // namespace olvara
