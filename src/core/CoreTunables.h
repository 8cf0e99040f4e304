#pragma once

namespace olvara {

// Enters the values of the core library that the start-up sets. Harmless when called again.
void registerCoreTunables();

} // namespace olvara
