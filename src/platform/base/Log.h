#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace olvara {

// One line in the program's log. Never log secrets, hashes, tokens or passwords.
void logLine(std::string_view text);

// Sends log lines somewhere else than to standard error (a test, the on-screen logger); an empty function undoes it.
void sendLogTo(std::function<void(std::string_view)> receiver);

} // namespace olvara
