#pragma once

#include <string_view>

namespace olvara::server {

// Writes one line to standard error. The server doesn't use the game's log: that one belongs to the thread of the game,
// which may run in the same process.
void say(std::string_view text);

} // namespace olvara::server
