#pragma once

#include "platform/base/Counted.h"

#include <string>

namespace olvara {

class SoundsManager;

// Plays the sound of a widget, where it has one and there is somebody to play it. A volume of 0 is the sound's own.
void playSound(const Weak<SoundsManager>& manager, const std::string& sound, double volume);

} // namespace olvara
