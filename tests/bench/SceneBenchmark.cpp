// links: game driver_library server
#include "Game.h"
#include "controller/Context.h"
#include "driver/Driver.h"
#include "events/OlvaraEvent.h"
#include "model/UserModel.h"
#include "olvara/Olvara.h"
#include "olvara/model/StoreModel.h"
#include "server/GameServer.h"
#include "tests/platform/TemporaryFolder.h"

#include <benchmark/benchmark.h>

#include <chrono>

// What the processor does for a frame of the hub over a full scene: 15 fish, 60 plants and decorations. A frame has 16.7
// milliseconds; drawing needs some of them too.
namespace olvara {
namespace {

constexpr std::size_t kFish = 15, kThings = 60;

const std::filesystem::path kPack =
    std::filesystem::absolute(__FILE__).parent_path().parent_path().parent_path() / "build/content";

class FullScene {
public:
    FullScene()
        : server({.port = 0, .assets = kPack / "remote", .data = folder.path / "server"}),
          application({.surface = Surface::Kind::none,
                       .manualClock = true,
                       .sound = false,
                       .seed = 1,
                       .package = kPack / "package",
                       .storage = folder.path / "phone",
                       .services = Value::object({{"socialAccount", Value::object({{"id", "100000000003"}})}})}),
          driver(application, startGame(application, {.server = server.address(), .locale = {}})) {
        for (const char* command : {"until StartScreen.facebookButton 5", "wait 1", "tap StartScreen.facebookButton",
                                    "until OlvaraScreen.playButton 20", "wait 3"})
            driver.run(command);
        fill();
        driver.run("wait 3");
    }

    void frame() { driver.pass(1.0 / 60); }

private:
    static void fill() {
        UserModel& player = Context::userModel();
        std::vector<Ref<OlvaraItemVO>> fish, things;
        for (int copy = 0; things.size() < kThings; ++copy)
            for (const auto& entry : Context::storeModel().uniqueItems()) {
                auto& list = entry->category == StoreItemVO::CATEGORY_FISH ? fish : things;
                if (list.size() >= (&list == &fish ? kFish : kThings) || (&list == &things && entry->olvara != player.scenes().viewedOlvara()))
                    continue;
                const auto item = make<OlvaraItemVO>();
                item->id = static_cast<int>(fish.size() + things.size()) + 1000;
                item->type = entry->type;
                item->category = entry->category;
                item->olvara = SceneId(player.scenes().viewedOlvara());
                list.push_back(item);
            }
        player.scenes().viewedItems->list = fish;
        player.scenes().viewedItems->list.insert(player.scenes().viewedItems->list.end(), things.begin(), things.end());
        send<OlvaraEvent>(OlvaraEvent::CHANGE_OLVARA);
    }

    TemporaryFolder folder;
    GameServer server;
    Application application;
    Driver driver;
};

void scene(benchmark::State& state) {
    if (!std::filesystem::exists(kPack / "package/assets/mobileData.bin")) {
        state.SkipWithError("no content pack");
        return;
    }
    FullScene full;
    const auto began = std::chrono::steady_clock::now();
    for (auto _ : state)
        full.frame();
    state.counters["partOfAFrame"] = std::chrono::duration<double>(std::chrono::steady_clock::now() - began).count() * 60 / static_cast<double>(state.iterations());
    state.counters["fish"] = Context::olvara()->fishController().fishCount();
    state.counters["things"] = Context::olvara()->decorationsController().decorationsCount();
}

BENCHMARK(scene)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace olvara
