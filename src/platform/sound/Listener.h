#pragma once

#include <functional>
#include <span>

namespace olvara {

// Where no sound card plays, somebody else can take what a player would hear, left and right in turn at kSamplesPerSecond;
// the driver records it. None ends it.
using SoundListener = std::function<void(std::span<const float>)>;
void sendSoundTo(SoundListener listener);

} // namespace olvara
