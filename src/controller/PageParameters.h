#pragma once

namespace olvara {

// Puts into force what the hosting page of the web edition says of the player, of servers and of revisions.
void applyPageParameters();

} // namespace olvara
