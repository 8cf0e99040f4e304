#pragma once

#include "platform/application/Program.h"

#include <string>

namespace olvara {

struct GameOptions {
    std::string server; // address of a game server in place of the configured one
    std::string locale; // the language in place of the player's
};

// Starts the game on an application, on which nothing else runs.
Ref<Program> startGame(Application& application, GameOptions options = {});

} // namespace olvara
