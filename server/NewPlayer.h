#pragma once

#include "server/Office.h"

namespace olvara::server {

// A record for somebody who has none yet, as the settings "players" and "start" want it.
Ref<Player> newPlayer(Office& office, const std::string& userId);

// A sample account of the setting "people": levels won, and scenes full of what the shop sells.
Ref<Player> samplePlayer(Office& office, const Value& person);

} // namespace olvara::server
