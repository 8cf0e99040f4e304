// links: platform_display
#include "platform/display/Image.h"
#include "platform/display/Layer.h"
#include "platform/graphics/Card.h"

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <chrono>
#include <cmath>
#include <numbers>

// 10,000 moving and turning sprites of one atlas: a whole frame of the display tree takes at most 1.5 times as long as a
// plain loop that writes the same quads and draws them.
namespace olvara {
namespace {

constexpr int kSprites = 10000;
constexpr int kWidth = 1366, kHeight = 768;
constexpr double kSpriteSize = 8;

struct Flight {
    double x, y, turn;
};

Flight flightOf(int sprite, int frame) {
    const double time = frame * 0.01 + sprite * 0.1;
    return {std::fmod(sprite * 37.0 + frame, kWidth), std::fmod(sprite * 91.0 + frame * 0.5, kHeight), time};
}

Ref<TexturePage> atlasPage(Surface& surface) {
    const Ref<Picture> picture = make<Picture>(256, 256);
    for (std::size_t i = 0; i < picture->pixels.size(); ++i)
        picture->pixels[i] = static_cast<std::uint8_t>(i % 4 == 3 ? 200 : i / 64 % 200);
    return make<TexturePage>(surface, picture);
}

// The display tree, with a sprite for each flight.
class DisplayTree {
public:
    DisplayTree() {
        layer->start();
        const Ref<TexturePage> page = atlasPage(*surface);
        for (int i = 0; i < kSprites; ++i) {
            const Rectangle region{i % 32 * kSpriteSize, i / 32 % 32 * kSpriteSize, kSpriteSize, kSpriteSize};
            sprites.push_back(make<Image>(make<Texture>(page, "", region)));
            sprites.back()->setPivot(kSpriteSize / 2, kSpriteSize / 2);
            layer->stage().addChild(sprites.back());
        }
    }

    void draw(int frame) {
        for (int i = 0; i < kSprites; ++i) {
            const Flight flight = flightOf(i, frame);
            sprites[i]->setPosition(flight.x, flight.y);
            sprites[i]->setRotation(flight.turn);
        }
        surface->clear(0x104060);
        layer->step(1.0 / 60);
        surface->present();
        glFinish();
    }

    int drawCalls() const { return layer->drawCalls(); }

private:
    ManualClock clock;
    Ref<Surface> surface = make<Surface>(Surface::Kind::offscreen, kWidth, kHeight);
    Ref<Layer> layer = make<Layer>(*surface, clock, Rectangle{0, 0, kWidth, kHeight}, kWidth, kHeight);
    std::vector<Ref<Image>> sprites;
};

// The same quads, with nothing around them.
class PlainLoop {
public:
    void draw(int frame) {
        for (int i = 0; i < kSprites; ++i) {
            const Flight flight = flightOf(i, frame);
            const double cosine = std::cos(flight.turn) * kSpriteSize / 2, sine = std::sin(flight.turn) * kSpriteSize / 2;
            const float u = static_cast<float>(i % 32) / 32, v = static_cast<float>(i / 32 % 32) / 32, side = 1.0f / 32;
            const auto corner = [&](double across, double down, float cornerU, float cornerV) {
                return Vertex{static_cast<float>(flight.x + across * cosine - down * sine),
                              static_cast<float>(flight.y + across * sine + down * cosine), cornerU, cornerV, 0xFFFFFFFF};
            };
            corners[4 * i] = corner(-1, -1, u, v);
            corners[4 * i + 1] = corner(1, -1, u + side, v);
            corners[4 * i + 2] = corner(-1, 1, u, v + side);
            corners[4 * i + 3] = corner(1, 1, u + side, v + side);
        }
        surface->clear(0x104060);
        surface->card()->draw(surface->target(), {}, corners, runs, {});
        surface->present();
        glFinish();
    }

private:
    Ref<Surface> surface = make<Surface>(Surface::Kind::offscreen, kWidth, kHeight);
    std::vector<Run> runs{{.page = atlasPage(*surface), .clip = {0, 0, kWidth, kHeight}}};
    std::vector<Vertex> corners = std::vector<Vertex>(4 * kSprites);
};

double secondsFor(const auto& work) {
    const auto began = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - began).count();
}

// Frame by frame in turns, so that whatever else the machine does slows both.
void sprites(benchmark::State& state) {
    DisplayTree tree;
    PlainLoop loop;
    int frame = 0;
    double treeSeconds = 0, loopSeconds = 0;
    for (auto _ : state) {
        ++frame;
        loopSeconds += secondsFor([&] { loop.draw(frame); });
        const double seconds = secondsFor([&] { tree.draw(frame); });
        treeSeconds += seconds;
        state.SetIterationTime(seconds);
    }
    state.counters["timesAsLongAsThePlainLoop"] = treeSeconds / loopSeconds;
    state.counters["drawCalls"] = tree.drawCalls();
}

BENCHMARK(sprites)->Unit(benchmark::kMillisecond)->UseManualTime();

} // namespace
} // namespace olvara
