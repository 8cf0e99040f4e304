#pragma once

#include <functional>

namespace olvara {

// The player wants to play a level: its start panel opens, or the alert about lives where there is none. Then the level waits for one.
void openLevel(int level);

// Who wants to try again may get an offer first: the next panel comes when that has gone.
void afterOffer(const std::function<void()>& openNext);

} // namespace olvara
