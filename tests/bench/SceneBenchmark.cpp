// links: game driver_library server
#include "events/OlvaraEvent.h"
#include "model/StoreModel.h"
#include "model/UserModel.h"
#include "tests/bench/FrameMeter.h"
#include "tests/support/WholeGame.h"

#include <algorithm>

// A frame of the hub over a full scene.
namespace olvara {
namespace {

constexpr std::size_t kFish = 15, kThings = 60;

using Items = std::vector<Ref<OlvaraItemVO>>;

// As many as wanted of what the shop has, all of it again and again.
Items manyOf(std::vector<Ref<StoreItemVO>> choice, bool fish, std::size_t howMany) {
    std::erase_if(choice, [&](const auto& entry) {
        const bool isFish = entry->category == StoreItemVO::CATEGORY_FISH;
        return isFish != fish || (!isFish && entry->olvara != Context::userModel().scenes().viewedOlvara());
    });
    Items items;
    while (items.size() < howMany) {
        const StoreItemVO& entry = *choice[items.size() % choice.size()];
        const auto item = make<OlvaraItemVO>();
        item->id = static_cast<int>(items.size()) + (fish ? 1000 : 2000);
        item->type = entry.type;
        item->category = entry.category;
        item->olvara = SceneId(Context::userModel().scenes().viewedOlvara());
        items.push_back(item);
    }
    return items;
}

void furnish() {
    Items& shown = Context::userModel().scenes().viewedItems->list;
    shown = manyOf(Context::storeModel().uniqueItems(), true, kFish);
    std::ranges::copy(manyOf(Context::storeModel().uniqueItems(), false, kThings), std::back_inserter(shown));
    send<OlvaraEvent>(OlvaraEvent::CHANGE_OLVARA);
}

void scene(benchmark::State& state) {
    if (!WholeGame::isPacked()) {
        state.SkipWithError("no content pack");
        return;
    }
    WholeGame game;
    game.switchOnForClara();
    furnish();
    game.pass(5);
    measureFrames(state, [&] { game.pass(1.0 / 60); });
    state.counters["fish"] = Context::olvara()->fishController().fishCount();
    state.counters["things"] = Context::olvara()->decorationsController().decorationsCount();
}

BENCHMARK(scene)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1200);

} // namespace
} // namespace olvara
