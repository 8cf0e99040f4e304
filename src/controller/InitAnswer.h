#pragma once

#include "platform/value/Value.h"

#include <string>

namespace olvara {

// Puts into force what the game server's first answer says of servers, versions, the player and statistics. What it leaves out
// is empty, off or 0 from now on.
void applyInitAnswer(const Value& answer);

// The same from what the device remembers of the last answer.
void applyStoredAnswer();

// Players who have paid get fewer moves in a level: percent and most, "10-3".
void takeMovesSplit(const std::string& modifier);

} // namespace olvara
