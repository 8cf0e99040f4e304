#include "server/PlayerStore.h"

#include "platform/value/Json.h"

#include <algorithm>

namespace olvara::server {

namespace {

constexpr std::size_t kRememberedCalls = 1000;

Ref<Player> playerFrom(const Value& record) {
    auto player = make<Player>();
    player->copyFrom(decodeJson(record.textView()));
    return player;
}

std::vector<std::string> firstColumn(const std::vector<Database::Row>& rows) {
    std::vector<std::string> texts;
    for (const Database::Row& row : rows)
        texts.push_back(row[0].toText());
    return texts;
}

} // namespace

PlayerStore::PlayerStore(Database& database) : database(database) {
    database.run("CREATE TABLE IF NOT EXISTS players (userId TEXT PRIMARY KEY, record TEXT NOT NULL) WITHOUT ROWID");
    database.run("CREATE TABLE IF NOT EXISTS done "
                 "(number INTEGER PRIMARY KEY, userId TEXT NOT NULL, callId TEXT NOT NULL, UNIQUE (userId, callId))");
    database.run("CREATE INDEX IF NOT EXISTS doneInOrder ON done (userId, number)");
}

Ref<Player> PlayerStore::find(const std::string& userId) {
    const auto rows = database.run("SELECT record FROM players WHERE userId = ?", {userId});
    return rows.empty() ? nullptr : playerFrom(rows[0][0]);
}

void PlayerStore::save(const Player& player) {
    database.run("INSERT OR REPLACE INTO players VALUES (?, ?)", {player.userId, encodeJson(player.toValue())});
}

std::vector<Ref<Player>> PlayerStore::socialPlayers() {
    std::vector<Ref<Player>> players;
    for (const auto& row : database.run("SELECT userId, record FROM players ORDER BY userId"))
        if (!Player::isGuestId(row[0].textView()))
            players.push_back(playerFrom(row[1]));
    return players;
}

int PlayerStore::highestGuestNumber() {
    const auto rows = database.run("SELECT max(userId) FROM players WHERE userId GLOB '9[0-9][0-9][0-9][0-9][0-9][0-9][0-9][0-9][0-9]'");
    return rows[0][0].isText() ? std::stoi(rows[0][0].toText().substr(1)) : 0;
}

std::vector<std::string> PlayerStore::holdersOfOrder(const std::string& order) {
    return firstColumn(database.run("SELECT userId FROM players, json_each(record, '$.orders') AS entry WHERE entry.key = ?", {order}));
}

std::vector<std::string> PlayerStore::holdersOfGift(const std::string& requestId) {
    return firstColumn(database.run("SELECT userId FROM players, json_each(record, '$.gifts') AS entry WHERE entry.key = ?", {requestId}));
}

bool PlayerStore::rememberCall(const std::string& userId, const std::string& callId) {
    return !database.run("INSERT OR IGNORE INTO done (userId, callId) VALUES (?, ?) RETURNING number", {userId, callId}).empty();
}

// A player who was offline for long sends more than a thousand at once, and all of them can come again.
void PlayerStore::forgetOldCalls(const std::string& userId, std::size_t lastBatch) {
    database.run("DELETE FROM done WHERE userId = ?1 AND number <= "
                 "(SELECT number FROM done WHERE userId = ?1 ORDER BY number DESC LIMIT 1 OFFSET ?2)",
                 {userId, std::max(kRememberedCalls, lastBatch)});
}

void PlayerStore::copyCalls(const std::string& fromUserId, const std::string& toUserId) {
    database.run("INSERT OR IGNORE INTO done (userId, callId) SELECT ?, callId FROM done WHERE userId = ? ORDER BY number",
                 {toUserId, fromUserId});
}

} // namespace olvara::server
