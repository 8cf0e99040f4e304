#include "platform/particles/ParticleSystem.h"
#include "platform/value/DecodeError.h"
#include "tests/platform/display/Scene.h"

#include <gtest/gtest.h>

#include <numbers>

namespace olvara {
namespace {

TEST(ParticleDescription, ReadsRangesAsAMiddleAndASpread) {
    const auto how = ParticleDescription::decode(
        R"({"version": 1, "texture": "dust", "max": 24, "rate": 40, "life": [0.3, 0.5], "startSize": 2, "endColor": "#0A0B0C",
            "angle": [0, 360], "area": [12, 6], "gravity": [0, 40], "blend": "add"})");
    EXPECT_EQ(how.texture, "dust");
    EXPECT_EQ(how.most, 24);
    EXPECT_NEAR(how.lifetime, 0.4, 1e-9);
    EXPECT_NEAR(how.lifetimeSpread, 0.1, 1e-9);
    EXPECT_EQ(how.startSize, 2);
    EXPECT_EQ(how.startSizeSpread, 0);
    EXPECT_EQ(how.endColour, 0x0A0B0Cu);
    EXPECT_NEAR(how.angleSpread, std::numbers::pi, 1e-9);
    EXPECT_EQ(how.spreadY, 6);
    EXPECT_EQ(how.gravityY, 40);
    EXPECT_EQ(how.blend, Blend::add);
}

TEST(ParticleDescription, RefusesWhatItCannotMean) {
    for (const char* broken : {"", "[]", R"({"max": 1e12})", R"({"rate": 0})", R"({"life": "long"})", R"({"life": [1]})",
                               R"({"startColor": "red"})", R"({"area": 5})", R"({"blend": "burn"})"})
        EXPECT_THROW(ParticleDescription::decode(broken), DecodeError) << broken;
}

class ParticleSystemTest : public testing::Test {
protected:
    Random random{1};
    ParticleDescription how{.most = 50, .perSecond = 10, .lifetime = 0.5};
};

TEST_F(ParticleSystemTest, EmissionStandsStillWithItsLayer) {
    Scene scene;
    const auto dust = scene.add<ParticleSystem>(scene.stage, how, nullptr, random);
    scene.layer->animate(dust, [&](double seconds) { dust->advance(seconds); });
    dust->start(2);

    scene.run(1);
    scene.layer->stop();
    scene.run(4);
    scene.layer->start();
    scene.run(0.9);
    EXPECT_TRUE(dust->emitting());
    scene.run(0.2);
    EXPECT_FALSE(dust->emitting());
    EXPECT_GT(dust->count(), 0); // living particles run out
    scene.run(0.5);
    EXPECT_EQ(dust->count(), 0);
}

TEST_F(ParticleSystemTest, KeepsItsRateAndItsMost) {
    const auto dust = make<ParticleSystem>(how, nullptr, random);
    dust->start();
    for (int i = 0; i < 60; ++i)
        dust->advance(1.0 / 60);
    EXPECT_NEAR(dust->count(), 5, 1); // half a second each, ten a second

    how.lifetime = 100;
    const auto crowd = make<ParticleSystem>(how, nullptr, random);
    crowd->start();
    crowd->advance(60);
    EXPECT_EQ(crowd->count(), 50);
}

} // namespace
} // namespace olvara
