#pragma once

namespace olvara {

// Whether the game has a phone's screen for itself and is touched by fingers: on phones, and where a phone's browser shows the page.
bool isHandheld();

} // namespace olvara
