#pragma once

#include "events/SceneId.h"

#include <functional>

namespace olvara {

// Brings the player into another of the own scenes. The curtain falls first; the scene lifts it when it is there.
void enterScene(SceneNumber number, std::function<void()> onEntered = {});

} // namespace olvara
