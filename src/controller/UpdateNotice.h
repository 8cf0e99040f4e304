#pragma once

namespace olvara {

// Opens the alert about a newer version of the game, or about a message of the server, where there is something to tell. The
// hub and the map do it when they are first shown.
void tellOfUpdates();

} // namespace olvara
