#pragma once

#include "platform/value/Value.h"

namespace olvara {

// Reads the game-data file, in the form that the setup chose. Nothing, with a log line, for a damaged one.
Value decodeGameData(const Bytes& file);

} // namespace olvara
