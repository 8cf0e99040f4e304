#pragma once

#include "server/GameServer.h"

#include <string>

namespace olvara::soak {

// What phone and server disagree on, and what the shown scene has too many or too few of; a line for each. Asked at the hub, once
// all has landed and the server has heard of it.
std::string differences(GameServer& server);

} // namespace olvara::soak
