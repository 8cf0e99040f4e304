#include "platform/sound/Sound.h"

#include "platform/sound/Voice.h"

#include <algorithm>

namespace olvara {

double Sound::length() const { return mp3->length; }

double SoundChannel::position() const { return voice->position; }
double SoundChannel::volume() const { return voice->volume; }
void SoundChannel::setVolume(double volume) { voice->volume = std::max(0.0, volume); }
bool SoundChannel::playing() const { return !voice->over; }

void SoundChannel::stop() {
    stopped = true;
    voice->stop();
}

} // namespace olvara
