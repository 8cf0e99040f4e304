#pragma once

#include "platform/base/Random.h"
#include "platform/display/DisplayObject.h"

#include <string_view>
#include <vector>

namespace olvara {

// How particles are born, move and fade; read from a small JSON description (docs/content.md). Throws DecodeError.
struct ParticleDescription {
    static ParticleDescription decode(std::string_view json);

    std::string texture;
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

// A cloud of short-lived pictures. Moves only while it is on a layer's animation clock.
class ParticleSystem : public DisplayObject {
public:
    ParticleSystem(ParticleDescription description, Ref<Texture> texture, Random& random);

    void start(double seconds = -1); // -1: until stopped
    void stop(bool clear = false);   // living particles run out, or vanish
    bool emitting() const;
    int count() const;

    void advance(double seconds);
    Rectangle ownBounds() const override;
    void draw(Canvas& canvas, const DrawState& state) override;

private:
    struct Particle;
    ParticleDescription how;
    Ref<Texture> texture;
    Random& random;
    std::vector<Particle> particles;
    double secondsLeft = 0, owed = 0;

public:
    ~ParticleSystem() override;
};

} // namespace olvara
