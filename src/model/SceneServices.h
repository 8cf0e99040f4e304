#pragma once

namespace olvara {

// Enters the shop of the underwater scenes among the game's services, with its data and what other models ask of it.
// Harmless when called again.
void registerSceneModels();

} // namespace olvara
