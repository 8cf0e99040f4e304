#pragma once

namespace olvara {

// Enters the models of levels, lessons and the end-game loop among the game's services, with the data and the settings that
// they take. Harmless when called again.
void registerLevelModels();

} // namespace olvara
