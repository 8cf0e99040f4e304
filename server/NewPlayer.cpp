#include "server/NewPlayer.h"

#include "server/Gifts.h"
#include "server/Items.h"

#include <algorithm>
#include <random>
#include <set>

namespace olvara::server {

namespace {

constexpr int kReturningLevels = 20;
constexpr int kScorePerStar = 1000;

std::string usernameOf(const Office& office, const std::string& userId) {
    if (Player::isGuestId(userId)) {
        const std::size_t number = userId.find_first_not_of('0', 1); // 9000000001 is guest_1
        return "guest_" + userId.substr(std::min(number, userId.size()));
    }
    for (const Value& person : office.settings["people"].items())
        if (person["userId"].toText() == userId)
            return person["username"].toText();
    return "Player " + userId.substr(userId.size() - std::min<std::size_t>(userId.size(), 4));
}

void winLevels(Player& player, int levels, int stars) {
    for (int level = 1; level <= levels; ++level)
        player.levels[level] = {.stars = stars, .score = stars * kScorePerStar};
}

// Fills a scene with what the shop sells for it, as far as the game allows.
void fillScene(Office& office, Player& player, int scene) {
    constexpr struct {
        std::string_view category;
        std::string_view limit;
    } kCategories[] = {{"fish", "MAX_FISH"}, {"plant", "MAX_PLANTS"}, {"decoration", "MAX_DECORATIONS"}};

    const Value& names = office.gameData.table("CONFIG")["FISH_NAMES"];
    int id = player.items.empty() ? 1 : player.items.rbegin()->first;
    std::set<std::string> fish; // one of each; all scenes sell the same
    for (const auto& [category, limit] : kCategories) {
        double room = office.gameData.config(limit);
        for (const Value& row : office.gameData.table("STORE").items()) {
            const std::string type = row["type"].toText();
            const bool fits = category == "fish" ? !fish.contains(type) : row["olvara"].toWhole() == scene;
            if (row["category"].toText() != category || !fits || --room < 0)
                continue;
            ++id;
            const Value& name = names[static_cast<std::size_t>(id) % std::max<std::size_t>(names.size(), 1)];
            player.items[id] = Item::fresh(type, kBeforeFirstScene + scene, name.toText());
            fish.insert(type);
        }
    }
}

} // namespace

Ref<Player> newPlayer(Office& office, const std::string& userId) {
    const auto start = [&office](std::string_view key) -> const Value& { return office.settings.entry("start", key); };
    auto player = make<Player>();
    player->userId = userId;
    player->username = usernameOf(office, userId);
    player->coins = start("coins").toWhole();
    player->cash = start("cash").toWhole();
    player->lives = start("lives").toReal();
    player->lifeSlots = start("lifeSlots").toWhole();
    player->livesTime = office.now();
    assign(player->boosters, start("helpers"));
    for (const Value& friendId : start("gifts").items())
        deliver(*player, {friendId.toText(), usernameOf(office, friendId.toText()), "life"});

    const std::string progress = office.settings["players"].toText();
    if (progress == "returning") {
        winLevels(*player, kReturningLevels, 2);
        player->activeOlvara = 2;
    } else if (progress == "allLevels") {
        winLevels(*player, office.gameData.lastLevel(), 3);
        player->activeOlvara = office.gameData.sceneOfLevel(office.gameData.lastLevel());
    }
    return player;
}

Ref<Player> samplePlayer(Office& office, const Value& person) {
    const Ref<Player> player = newPlayer(office, person["userId"].toText());
    player->levels.clear();
    winLevels(*player, person["levels"].toWhole(), 2);
    std::minstd_rand chance(static_cast<unsigned>(person["userId"].toWhole()));
    for (auto& [level, result] : player->levels)
        result.score += static_cast<int>(chance() % kScorePerStar) / 10 * 10;
    player->activeOlvara = std::clamp(person["scene"].toWhole(), 1, 13);
    for (int scene = 1; scene <= player->activeOlvara; ++scene) {
        player->scenes[kBeforeFirstScene + scene] = office.now();
        fillScene(office, *player, scene);
    }
    return player;
}

} // namespace olvara::server
