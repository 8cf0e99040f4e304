#pragma once

#include "controller/Account.h"
#include "controller/Context.h"
#include "controller/DataReaders.h"
#include "controller/InjectorMap.h"
#include "core/managers/StorageManager.h"

#include <algorithm>

namespace olvara {

// A player in little, for tests of the start: keeps the record as the server told it.
class PlainAccount : public Account {
public:
    static void enter() { // as the service, and as the reader of the player's record
        Context::addService(kUserModel, [] { Context::provide<Account>(make<PlainAccount>()); });
        DataReaders::playerData.on("userData", [](const Value& record) {
            if (auto* const account = dynamic_cast<PlainAccount*>(&Context::account()))
                account->load(record);
        });
    }

    int maxCompletedLevel() const override {
        int highest = 0;
        for (std::size_t i = 0; i < player["levelNums"].size(); ++i)
            if (player["levelStars"][i].toWhole() > 0)
                highest = std::max(highest, player["levelNums"][i].toWhole());
        return highest;
    }
    int coins() const override { return player["coins"].toWhole(); }
    int cash() const override { return player["cash"].toWhole(); }
    Value record() const override { return player; }

private:
    void load(const Value& record) {
        player = record;
        Context::storageManager().userData().set("userData", record);
        Context::storageManager().flushData();
    }

    Value player;
};

} // namespace olvara
