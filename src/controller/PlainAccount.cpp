#include "controller/PlainAccount.h"

#include "controller/Context.h"
#include "controller/DataReaders.h"
#include "controller/InjectorMap.h"
#include "core/managers/StorageManager.h"

#include <algorithm>

namespace olvara {

void PlainAccount::enter() {
    Context::addService(kUserModel, [] { Context::provide<Account>(make<PlainAccount>()); });
    DataReaders::playerData.on("userData", [](const Value& record) {
        if (auto* const account = dynamic_cast<PlainAccount*>(&Context::account()))
            account->load(record);
    });
}

void PlainAccount::load(const Value& record) {
    player = record;
    Context::storageManager().userData().set("userData", record);
    Context::storageManager().flushData();
}

int PlainAccount::maxCompletedLevel() const {
    int highest = 0;
    for (std::size_t i = 0; i < player["levelNums"].size(); ++i)
        if (player["levelStars"][i].toWhole() > 0)
            highest = std::max(highest, player["levelNums"][i].toWhole());
    return highest;
}

} // namespace olvara
