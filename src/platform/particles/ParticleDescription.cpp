#include "platform/particles/ParticleDescription.h"

#include "platform/base/Colour.h"
#include "platform/value/Json.h"

#include <cmath>
#include <numbers>

namespace olvara {

namespace {

constexpr double kRadians = std::numbers::pi / 180; // in a degree
constexpr int kMost = 10000;

// Reads the entries of a description; those that are missing leave the values as they are.
class Entries {
public:
    explicit Entries(const Value& description) : description(description) {}

    // Where the description gives two numbers, the middle and the distance from there to either.
    void range(const char* name, double& middle, double& spread, double unit = 1) const {
        const Value& entry = description[name];
        if (entry.isAbsent())
            return;
        const double from = number(name, entry.isList() ? entry[0] : entry) * unit;
        const double to = number(name, entry.isList() ? entry[1] : entry) * unit;
        middle = (from + to) / 2;
        spread = std::abs(to - from) / 2;
    }

    void pair(const char* name, double& x, double& y) const {
        const Value& entry = description[name];
        if (entry.isAbsent())
            return;
        x = number(name, entry[0]);
        y = number(name, entry[1]);
    }

    void single(const char* name, double& value, double least, double most) const {
        const Value& entry = description[name];
        if (entry.isAbsent())
            return;
        value = number(name, entry);
        if (value < least || value > most)
            fail(name);
    }

    void colour(const char* name, std::uint32_t& rgb) const {
        const Value& entry = description[name];
        if (entry.isAbsent())
            return;
        const auto read = colourFromText(entry.toText());
        if (!read)
            fail(name);
        rgb = *read;
    }

    [[noreturn]] static void fail(const std::string& name) {
        throw DecodeError("Particle description: \"" + name + "\" has a wrong value");
    }

private:
    static double number(const char* name, const Value& value) {
        if (!value.isNumber() || !std::isfinite(value.toReal()))
            fail(name);
        return value.toReal();
    }

    const Value& description;
};

} // namespace

ParticleDescription ParticleDescription::decode(std::string_view json) {
    const Value description = decodeJson(json);
    if (!description.isObject())
        throw DecodeError("Particle description: no object");

    ParticleDescription how;
    const Entries entries(description);
    double most = how.most;
    how.texture = description["texture"].toText();
    entries.single("max", most, 1, kMost);
    how.most = static_cast<int>(most);
    entries.single("rate", how.perSecond, 0.001, 1e6);
    entries.range("life", how.lifetime, how.lifetimeSpread);
    entries.range("startSize", how.startSize, how.startSizeSpread);
    entries.range("endSize", how.endSize, how.endSizeSpread);
    entries.colour("startColor", how.startColour);
    entries.colour("endColor", how.endColour);
    entries.single("startAlpha", how.startAlpha, 0, 1);
    entries.single("endAlpha", how.endAlpha, 0, 1);
    entries.range("speed", how.speed, how.speedSpread);
    entries.range("angle", how.angle, how.angleSpread, kRadians);
    entries.pair("area", how.spreadX, how.spreadY);
    entries.pair("gravity", how.gravityX, how.gravityY);
    entries.single("drag", how.drag, 0, 1);
    entries.range("rotation", how.rotation, how.rotationSpread, kRadians);
    entries.range("spin", how.spin, how.spinSpread, kRadians);
    const std::string blend = description["blend"].textOr("normal");
    if (blend != "normal" && blend != "add")
        Entries::fail("blend");
    how.blend = blend == "add" ? Blend::add : Blend::normal;
    return how;
}

} // namespace olvara
