// links: core
#include "core/ui/Group.h"
#include "platform/display/Image.h"
#include "platform/display/Layer.h"
#include "platform/display/ScrollContainer.h"

#include <benchmark/benchmark.h>

// A list of 500 friends under a dragging finger, with the drawing on the graphics card left out. At 60 frames a second a frame
// has 16 ms for everything; the list takes at most one of them.
namespace olvara {
namespace {

constexpr int kRows = 500, kPartsOfARow = 8;
constexpr double kRowHeight = 64, kGap = 4, kFrame = 1.0 / 60;

class FriendsList {
public:
    FriendsList() {
        const auto rows = make<Group>(Group::VERTICAL_LAYOUT, kGap);
        for (int i = 0; i < kRows; ++i)
            rows->addChild(row());
        list->addItem(rows);
        layer->stage().addChild(list);
        layer->start();
    }

    void drag() {
        const bool isAtEnd = finger <= 100;
        finger = isAtEnd ? 500 : finger - 20;
        layer->point({0, isAtEnd ? TouchPhase::ended : finger == 480 ? TouchPhase::began : TouchPhase::moved, {300, finger}});
        layer->step(kFrame);
    }

private:
    Ref<Container> row() const {
        const auto row = make<Container>();
        for (int i = 0; i < kPartsOfARow; ++i) {
            const auto part = make<Image>(make<Texture>(atlas, "", Rectangle{0, 0, kRowHeight, kRowHeight}));
            part->setX(i * kRowHeight);
            row->addChild(part);
        }
        return row;
    }

    ManualClock clock;
    Ref<Surface> surface = make<Surface>(Surface::Kind::none, 1366, 768);
    Ref<Layer> layer = make<Layer>(*surface, clock, Rectangle{0, 0, 1366, 768}, 1366, 768);
    Ref<TexturePage> atlas = make<TexturePage>(*surface, make<Picture>(256, 256));
    Ref<ScrollContainer> list = make<ScrollContainer>(kPartsOfARow * kRowHeight, 500);
    double finger = 500;
};

void draggedList(benchmark::State& state) {
    FriendsList friends;
    for (auto _ : state)
        friends.drag();
    state.counters["rows"] = kRows;
}

BENCHMARK(draggedList)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace olvara
