#pragma once

#include "tests/soak/Till.h"

#include <filesystem>

namespace olvara::soak {

// What came of it.
struct Sales {
    int purchases = 0, lost = 0, doubled = 0, crashes = 0;
};

// Lets a player buy until the store has sold so much. Game and server are killed, the server refuses or keeps silent, the network goes.
// At each start with a server that answers, the player must have what was paid for.
Sales sell(int purchases, const std::filesystem::path& folder, const char* device, unsigned seed);

} // namespace olvara::soak
