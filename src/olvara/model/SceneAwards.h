#pragma once

#include <string>

namespace olvara {

// Tells the statistics what the player has earned in the underwater scene: reportAward("fed_fish", "soft", "coins", 12). Awards that
// belong to the running event of the shop name their kind: "unlock", "item_transaction".
void reportAward(const char* award, const char* currencyType, const std::string& currency, int amount, const char* eventType = nullptr);

} // namespace olvara
