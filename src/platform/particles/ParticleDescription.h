#pragma once

#include "platform/graphics/Canvas.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace olvara {

// How particles are born, move and fade; read from a small JSON description (docs/content.md). Throws DecodeError. Each
// particle draws its own value, at most a "spread" above or below the one beside it.
struct ParticleDescription {
    static ParticleDescription decode(std::string_view json);

    std::string texture{};
    int most = 100;
    double perSecond = 10;
    double lifetime = 1, lifetimeSpread = 0;
    double startSize = 1, startSizeSpread = 0, endSize = 1, endSizeSpread = 0; // times the picture
    std::uint32_t startColour = 0xFFFFFF, endColour = 0xFFFFFF;
    double startAlpha = 1, endAlpha = 0;
    double angle = 0, angleSpread = 0;      // radians, clockwise from the right
    double speed = 0, speedSpread = 0;      // units a second
    double gravityX = 0, gravityY = 0;      // units a second, each second
    double drag = 0;                        // part of the speed lost each second
    double spreadX = 0, spreadY = 0;        // half the size of the area where they are born
    double rotation = 0, rotationSpread = 0, spin = 0, spinSpread = 0; // radians, radians a second
    Blend blend = Blend::normal;
};

} // namespace olvara
