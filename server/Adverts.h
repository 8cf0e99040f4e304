#pragma once

#include "server/Desk.h"

namespace olvara::server {

// The player has watched an advert at a place: it pays. The life that some places bring comes as a queued call of the game.
Value setPlacement(Desk& desk, const Value& arguments);

} // namespace olvara::server
