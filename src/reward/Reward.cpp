#include "reward/Reward.h"

namespace olvara {

namespace {

using Kind = Reward::Kind;

constexpr int kHour = 3600, kDay = 24 * kHour; // seconds

void add(Reward& reward, Kind kind, int amount, const std::string& booster = {}) {
    if (amount > 0)
        reward.parts.push_back({kind, amount, booster});
}

void addCurrencies(Reward& reward, const Value& data) {
    add(reward, Kind::coins, data["coins"].toWhole());
    add(reward, Kind::cash, data["cash"].toWhole());
}

void addBoosters(Reward& reward, const Value& list) {
    for (const Value& booster : list.items())
        add(reward, Kind::booster, booster["amount"].toWhole(), booster["helper"].toText());
}

} // namespace

Reward Reward::ofFilm(const Value& awards) {
    Reward reward;
    add(reward, Kind::coins, awards["coins"].toWhole());
    if (awards.has("lives") || awards.has("life"))
        add(reward, Kind::life, 1); // whatever the number
    for (const auto& [booster, amount] : awards["helpers"].entries())
        add(reward, Kind::booster, amount.toWhole(), booster);
    return reward;
}

Reward Reward::ofSpin(const Value& award) {
    Reward reward;
    if (award["helper"].isText())
        add(reward, Kind::booster, 1, award["helper"].toText());
    addCurrencies(reward, award);
    return reward;
}

Reward Reward::ofGiftBox(const Value& data) {
    Reward reward;
    add(reward, Kind::coins, data["coins"].toWhole());
    add(reward, Kind::endlessLives, data["lives"].toWhole());
    addBoosters(reward, data["helpers"]);
    return reward;
}

Reward Reward::ofPack(std::string_view list, const Value& award) {
    Reward reward;
    if (list != "progressive_sale")
        add(reward, list == "cash" ? Kind::cash : Kind::coins, award.toWhole());
    if (list == "special_offers")
        add(reward, Kind::endlessLives, kDay);
    if (list == "special_sale")
        add(reward, Kind::fullLives, 1);
    if (list == "progressive_sale") {
        addCurrencies(reward, award);
        if (award["lives"].textView() == "hour")
            add(reward, Kind::endlessLives, award["interval"].toWhole() * kHour);
        addBoosters(reward, award["helpers"]);
    }
    return reward;
}

int Reward::amountOf(Kind kind) const {
    int sum = 0;
    for (const Part& part : parts)
        sum += part.kind == kind ? part.amount : 0;
    return sum;
}

} // namespace olvara
