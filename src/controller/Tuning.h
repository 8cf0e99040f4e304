#pragma once

#include "platform/value/Value.h"

namespace olvara {

// Classes begin with values that suit any game. This gives them those of this one, by their names in Tunables.
void tuneClasses(bool isPhone);

// The same with tables of the game data that their owners keep as they are.
void handOverPlainTables(const Value& gameData);

} // namespace olvara
