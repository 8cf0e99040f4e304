#pragma once

#include "server/Desk.h"

namespace olvara::server {

// The extra rounds of a player who has won every level: a set of them begins, a round is won or lost, and new levels give the
// set an end.
Value startLoop(Desk& desk, const Value& arguments);
Value winLoopRound(Desk& desk, const Value& arguments);
Value loseLoopRound(Desk& desk, const Value& arguments);
Value limitLoop(Desk& desk, const Value& arguments);
Value unlimitLoop(Desk& desk, const Value& arguments);
Value setLoopActive(Desk& desk, const Value& arguments);

} // namespace olvara::server
