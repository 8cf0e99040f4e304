#pragma once

#include "server/Desk.h"

namespace olvara::server {

// Does the records that the game has queued, in their order. One that came before or finds nothing to do is passed over. One
// that can't be done is set aside, and the answer says why: {refused: [text]}; else the answer is true.
Value doQueuedCalls(Desk& desk, const Value& calls);

} // namespace olvara::server
