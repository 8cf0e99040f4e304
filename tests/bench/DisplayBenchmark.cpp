// links: platform_display
#include "platform/display/FrameClip.h"
#include "platform/display/Layer.h"
#include "platform/display/TextField.h"

#include <benchmark/benchmark.h>

// The work that a screen of 1,500 objects makes each frame, drawing on the graphics card left out. At most 1 ms, and at
// most a quarter of that while it stands still.
namespace olvara {
namespace {

constexpr int kPanels = 20, kGroupsInPanel = 10, kImagesInGroup = 6, kTextsInPanel = 3;
constexpr int kObjects = kPanels * (2 + kGroupsInPanel * (1 + kImagesInGroup) + kTextsInPanel);
constexpr int kAtlases = 4;
constexpr double kFrame = 1.0 / 60;

class Screen {
public:
    Screen() {
        for (int i = 0; i < kAtlases; ++i)
            atlases.push_back(make<TexturePage>(*surface, make<Picture>(256, 256)));
        addFont();
        layer->start();
        for (int i = 0; i < kPanels; ++i)
            addPanel(i);
    }

    void moveEverything(int frame) {
        for (std::size_t i = 0; i < moving.size(); ++i) {
            moving[i]->setPosition(static_cast<double>((i + frame) % 100), static_cast<double>(i % 100));
            moving[i]->setRotation(frame * 0.01);
        }
    }

    void step() { layer->step(kFrame); }

private:
    template <class T, class... Arguments> Ref<T> add(Container& parent, Arguments&&... arguments) {
        const auto object = make<T>(std::forward<Arguments>(arguments)...);
        parent.addChild(object);
        moving.push_back(object);
        return object;
    }

    Ref<Texture> texture() {
        const int next = static_cast<int>(moving.size()); // ten of an atlas, then ten of the next
        return make<Texture>(atlases[next / 10 % kAtlases], "", Rectangle{next % 16 * 16.0, 0, 16, 16});
    }

    // Letters of 12 by 16 pixels, all on one sheet.
    void addFont() {
        std::string description = "<font><info size='16'/><common lineHeight='16'/><chars>";
        for (int letter = ' '; letter <= 'z'; ++letter)
            description += "<char id='" + std::to_string(letter) + "' x='" + std::to_string(letter % 16 * 12) + "' y='" +
                           std::to_string(letter / 16 * 16) + "' width='12' height='16' xadvance='12'/>";
        const auto page = make<TexturePage>(*surface, make<Picture>(256, 256));
        fonts.addBitmap("Letters", make<Texture>(page, "", Rectangle{0, 0, 256, 256}), description + "</chars></font>");
    }

    void addPanel(int number) {
        const auto panel = add<Container>(layer->stage());
        for (int i = 0; i < kGroupsInPanel; ++i) {
            const auto group = add<Container>(*panel);
            for (int j = 0; j < kImagesInGroup; ++j)
                add<Image>(*group, texture());
        }
        const TextFormat format{.font = "Letters", .size = 24};
        for (int i = 0; i < kTextsInPanel; ++i)
            add<TextField>(*panel, fonts, 200, 40, "Level " + std::to_string(number) + " of 300", format);
        const auto clip = add<FrameClip>(*panel, std::vector{texture(), texture(), texture()}, 30);
        layer->animate(clip, [clip = clip.get()](double seconds) { clip->advance(seconds); });
    }

    ManualClock clock;
    Ref<Surface> surface = make<Surface>(Surface::Kind::none, 768, 1024);
    Ref<Layer> layer = make<Layer>(*surface, clock, Rectangle{0, 0, 768, 1024}, 768, 1024);
    Fonts fonts{*surface};
    std::vector<Ref<TexturePage>> atlases;
    std::vector<Ref<DisplayObject>> moving;
};

void movingScreen(benchmark::State& state) {
    Screen screen;
    int frame = 0;
    for (auto _ : state) {
        screen.moveEverything(++frame);
        screen.step();
    }
    state.counters["objects"] = kObjects;
}

void stillScreen(benchmark::State& state) {
    Screen screen;
    for (auto _ : state)
        screen.step();
    state.counters["objects"] = kObjects;
}

BENCHMARK(movingScreen)->Unit(benchmark::kMillisecond);
BENCHMARK(stillScreen)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace olvara
