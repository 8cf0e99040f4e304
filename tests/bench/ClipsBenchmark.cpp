// links: platform_clip
#include "platform/clip/Clip.h"
#include "platform/clip/ClipFile.h"
#include "platform/display/Layer.h"
#include "tests/platform/graphics/PackedPictures.h"

#include <benchmark/benchmark.h>

// The animation clips of a full screen, drawing on the graphics card left out. They share the 1 ms of a frame with 1,500
// other objects.
namespace olvara {
namespace {

constexpr int kClips = 20, kPictures = 5;
constexpr double kFrame = 1.0 / 60;

// A creature of five pictures that sway without end.
ClipFile creature() {
    PackedPictures packer;
    const PackedPicture picture = packer.add(32, 32, 0xFFFFFF);
    ClipFile file{.pictures = make<PictureFile>(packer.file),
                  .parts = {{.name = "part", .picture = picture, .pivot = {16, 16}}},
                  .timelines = {{.name = "creature", .linkage = "rootTimeline", .bounds = {0, 0, 100, 100}, .frames = 60}}};
    for (int i = 0; i < kPictures; ++i) {
        ClipLayer layer;
        layer.picture = 0;
        layer.keys = {
            {1, {.x = 10.0 * i}, Ease::quadInOut}, {30, {.x = 10.0 * i, .rotation = 1}, Ease::quadInOut}, {60, {.x = 10.0 * i}, {}}};
        file.timelines[0].layers.push_back(layer);
    }
    return file;
}

void clips(benchmark::State& state) {
    ManualClock clock;
    const auto surface = make<Surface>(Surface::Kind::none, 768, 1024);
    const auto layer = make<Layer>(*surface, clock, Rectangle{0, 0, 768, 1024}, 768, 1024);
    const Fonts fonts(*surface);
    const auto bundle = make<ClipBundle>(*surface, "creature", creature());
    layer->start();
    for (int i = 0; i < kClips; ++i)
        layer->stage().addChild(make<Clip>(bundle, "creature", "", fonts));
    for (auto _ : state)
        layer->step(kFrame);
    state.counters["clips"] = kClips;
}

BENCHMARK(clips)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace olvara
