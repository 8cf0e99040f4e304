#pragma once

namespace olvara {

// Enters every screen, panel and alert by its name. Harmless when called again.
void registerViews();

} // namespace olvara
