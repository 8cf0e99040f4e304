#pragma once

namespace olvara {

// The player wants to play a level: its start panel opens, or the alert about lives where there is none. Then the level waits for one.
void openLevel(int level);

} // namespace olvara
