#include "tests/server/ServerScene.h"
#include "tests/support/ServerProgram.h"

#include <atomic>
#include <thread>

namespace olvara {

namespace {

constexpr int kPlayers = 1000;
constexpr int kSenders = 4;
constexpr auto kLongestRun = std::chrono::seconds(9);
constexpr int kFewestKills = 4, kMostKills = 100; // a busy machine starts it seldom
constexpr auto kLifeOfAServer = std::chrono::milliseconds(40);

// A player whose device sends each batch until it hears that it was done.
struct LoadedPlayer {
    Visitor visitor;
    int batches = 0;
};

} // namespace

// A thousand players send batches, while the server is killed again and again. Each batch takes 3 coins and gives
// 2 cash and 1 xp; a half one or one that counts twice would show in the sums.
TEST(Load, EveryBatchCountsOnceThoughTheServerIsKilled) {
    const FreshFolder folder;
    std::filesystem::create_directories(folder.path / "assets");
    ServerProgram program(folder.path);

    std::vector<LoadedPlayer> players;
    for (int i = 0; i < kPlayers; ++i) {
        Visitor visitor(program.port);
        const Value init = visitor.post("/api/initMobiGuest", {{"hash", "8516ac99dc60603295de7bdb6a153530"}}).json();
        visitor.userId = init["userId"].toText();
        visitor.password = init["servicesHash"].toText();
        players.push_back({visitor});
    }

    std::atomic<bool> isOver = false;
    std::atomic<int> sent = 0;
    const auto sendBatches = [&](std::size_t first) {
        for (std::size_t i = first; !isOver; i = i + kSenders < players.size() ? i + kSenders : first) {
            const std::string id = players[i].visitor.userId + " " + std::to_string(++players[i].batches) + " ";
            const std::vector<Visitor::Queued> batch{{"UserService.removeCoins", "[3]", id + "a"},
                                                     {"UserService.removeCash", "[-2]", id + "b"},
                                                     {"UserService.addXp", "[1]", id + "c"}};
            while (players[i].visitor.queue(batch) != Value(true))
                std::this_thread::sleep_for(std::chrono::milliseconds(2));
            ++sent;
        }
    };

    const auto start = std::chrono::steady_clock::now();
    std::vector<std::thread> senders;
    for (std::size_t i = 0; i < kSenders; ++i)
        senders.emplace_back(sendBatches, i);
    int kills = 0;
    const auto isLate = [start] { return std::chrono::steady_clock::now() - start > kLongestRun; };
    for (; kills < (isLate() ? kFewestKills : kMostKills); ++kills) {
        std::this_thread::sleep_for(kLifeOfAServer);
        program.restart();
    }
    isOver = true;
    for (std::thread& sender : senders)
        sender.join();
    program.kill();

    GameServer server({.port = 0, .assets = folder.path / "assets", .data = folder.path / "data"});
    for (const LoadedPlayer& player : players) {
        const auto record = server.record(player.visitor.userId);
        ASSERT_EQ(record->coins, 30 - 3 * player.batches) << player.visitor.userId;
        ASSERT_EQ(record->cash, 100 + 2 * player.batches) << player.visitor.userId;
        ASSERT_EQ(record->xp, player.batches) << player.visitor.userId;
    }
    RecordProperty("batches", sent);
    std::cout << sent << " batches, " << kills << " kills\n";
}

} // namespace olvara
