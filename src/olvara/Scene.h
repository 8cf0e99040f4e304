#pragma once

namespace olvara {

// Lets the renderer make the underwater scene when its layers stand, and answers what models ask of it.
void registerScene();

} // namespace olvara
