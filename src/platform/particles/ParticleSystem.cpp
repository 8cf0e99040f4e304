#include "platform/particles/ParticleSystem.h"

#include "platform/display/Corners.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace olvara {

namespace {

std::uint32_t colourBetween(std::uint32_t from, std::uint32_t to, double part) {
    std::uint32_t mixed = 0;
    for (const int shift : {0, 8, 16}) {
        const double a = (from >> shift) & 0xFF, b = (to >> shift) & 0xFF;
        mixed |= static_cast<std::uint32_t>(std::lerp(a, b, part) + 0.5) << shift;
    }
    return mixed;
}

} // namespace

ParticleSystem::ParticleSystem(ParticleDescription description, Ref<Texture> picture, Random& random)
    : how(std::move(description)), texture(std::move(picture)), random(random) {
    particles.reserve(how.most);
}

void ParticleSystem::start(double seconds) {
    secondsLeft = seconds < 0 ? std::numeric_limits<double>::infinity() : seconds;
    owed = 1; // the first one at once
}

void ParticleSystem::advance(double seconds) {
    for (Particle& particle : particles)
        move(particle, seconds);
    if (emitting())
        emit(seconds);
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.life; });
}

void ParticleSystem::emit(double seconds) {
    const double birth = std::min(seconds, secondsLeft);
    secondsLeft -= birth;
    owed += birth * how.perSecond;
    for (; owed >= 1 && count() < how.most; --owed) {
        particles.push_back(born());
        move(particles.back(), std::min(seconds, (owed - 1) / how.perSecond)); // since its moment within this step
    }
    owed = std::fmod(owed, 1); // those that found no room never come
}

double ParticleSystem::pick(double middle, double spread) { return middle + spread * (2 * random.next() - 1); }

ParticleSystem::Particle ParticleSystem::born() {
    const double angle = pick(how.angle, how.angleSpread), speed = pick(how.speed, how.speedSpread);
    return {.place = {pick(0, how.spreadX), pick(0, how.spreadY)},
            .speed = {speed * std::cos(angle), speed * std::sin(angle)},
            .rotation = pick(how.rotation, how.rotationSpread),
            .spin = pick(how.spin, how.spinSpread),
            .startSize = pick(how.startSize, how.startSizeSpread),
            .endSize = pick(how.endSize, how.endSizeSpread),
            .age = 0,
            .life = pick(how.lifetime, how.lifetimeSpread)};
}

void ParticleSystem::move(Particle& particle, double seconds) const {
    particle.age += seconds;
    particle.speed = (particle.speed + Point{how.gravityX, how.gravityY} * seconds) * std::pow(1 - how.drag, seconds);
    particle.place = particle.place + particle.speed * seconds;
    particle.rotation += particle.spin * seconds;
}

void ParticleSystem::draw(Canvas& canvas, const DrawState& state) {
    if (!texture)
        return;
    const Rectangle place{-texture->width / 2, -texture->height / 2, texture->width, texture->height};
    for (const Particle& particle : particles) {
        const double part = particle.age / particle.life;
        const double size = std::lerp(particle.startSize, particle.endSize, part);
        const double cosine = size * std::cos(particle.rotation), sine = size * std::sin(particle.rotation);
        const Matrix own{cosine, sine, -sine, cosine, particle.place.x, particle.place.y};
        const double alpha = std::lerp(how.startAlpha, how.endAlpha, part) * state.alpha;
        const std::uint32_t colour = vertexColour(colourBetween(how.startColour, how.endColour, part), alpha);
        drawTexture(canvas, state.toPixels.after(own), *texture, place, colour, how.blend);
    }
}

} // namespace olvara
