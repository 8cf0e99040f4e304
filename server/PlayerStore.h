#pragma once

#include "server/Database.h"
#include "server/Player.h"

namespace olvara::server {

// The players' records: a row a player, the record in it as JSON. Beside them it remembers which queued calls have been
// done, so that a batch that comes twice counts once.
class PlayerStore {
public:
    explicit PlayerStore(Database& database);

    Ref<Player> find(const std::string& userId); // null where nobody has the id
    void save(const Player& player);
    std::vector<Ref<Player>> socialPlayers(); // by id, without the guests
    int highestGuestNumber();                 // 0: no guests yet

    // Ids of all players who were granted the order, or who hold the gift.
    std::vector<std::string> holdersOfOrder(const std::string& order);
    std::vector<std::string> holdersOfGift(const std::string& requestId);

    // Queued calls that have been done. Each player's last thousand are known, or as many as came in the last batch.
    bool rememberCall(const std::string& userId, const std::string& callId); // false where it is known already
    void forgetOldCalls(const std::string& userId, std::size_t lastBatch);
    void copyCalls(const std::string& fromUserId, const std::string& toUserId);

private:
    Database& database;
};

} // namespace olvara::server
