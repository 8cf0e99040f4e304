#pragma once

#include "server/GameServer.h"

#include <string>

namespace olvara {

// Carries out the driver's commands on the local server: "server calls [TEXT]", "server record USER", "server set NAME
// JSON". Throws std::runtime_error with what went wrong.
Value askServer(GameServer& server, const std::string& command);

} // namespace olvara
