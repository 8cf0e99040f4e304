#pragma once

#include "server/Desk.h"

namespace olvara::server {

// Does the records that the game has queued, in their order. One that can't be read refuses them all; one that came
// before or finds nothing to do is passed over.
void doQueuedCalls(Desk& desk, const Value& calls);

} // namespace olvara::server
