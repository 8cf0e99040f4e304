#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// What the player's switches and the adverts ask of the sound.
class SoundEvent : public GenericEvent {
public:
    static constexpr const char* TOGGLE_MUSIC = "toggleMusic";
    static constexpr const char* TOGGLE_SOUNDS = "toggleSounds";
    static constexpr const char* PAUSE_SOUNDS = "pauseSounds";
    static constexpr const char* UN_PAUSE_SOUNDS = "unPauseSounds";

    explicit SoundEvent(std::string type, const Value& data = {}, bool bubbles = false) : GenericEvent(std::move(type), bubbles) {
        copyFrom(data);
    }
};

} // namespace olvara
