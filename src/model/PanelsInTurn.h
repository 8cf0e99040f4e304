#pragma once

#include <functional>

namespace olvara {

// How soon something looks again whether the player is free for it: no finger is faster.
constexpr double kQuickestFinger = 15; // milliseconds

// What opens by itself waits until the player has closed what is open, and seen what his move does or how a level begins and ends:
// nobody looks for "buy" and finds another button there. A level that has begun since is played first. Milliseconds.
void openInTurn(const std::function<void()>& open, double delay = 0);

// No panel is open, and he is at home or has the next move in a level.
bool isPlayerFree();

} // namespace olvara
