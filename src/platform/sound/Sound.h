#pragma once

#include "platform/event/EventDispatcher.h"

#include <memory>
#include <string>

namespace olvara {

struct Mp3;
class Voice;

// Audio that can be played, by several channels at once. It stays compressed in memory and is decoded while it plays.
class Sound : public Counted {
public:
    double length() const; // milliseconds

private:
    friend class Mixer;
    explicit Sound(std::shared_ptr<const Mp3> mp3) : mp3(std::move(mp3)) {}
    const std::shared_ptr<const Mp3> mp3;
};

// One playing sound. Sends "soundComplete" after the last repeat, not after a stop.
class SoundChannel : public EventDispatcher {
public:
    double position() const; // milliseconds in the sound
    double volume() const;
    void setVolume(double volume);
    void stop();
    bool playing() const;

private:
    friend class Mixer;
    explicit SoundChannel(std::shared_ptr<Voice> voice) : voice(std::move(voice)) {}
    const std::shared_ptr<Voice> voice;
    bool stopped = false;
};

// The sounds of one application. With Kind::silent nothing is heard, and channels move by the application's clock; so
// they do on a machine without a sound card.
class Mixer {
public:
    enum class Kind { device, silent };
    explicit Mixer(Kind kind);
    ~Mixer();

    Ref<Sound> decode(Bytes mp3);        // throws DecodeError
    Ref<Sound> stream(std::string file); // throws DecodeError where it can't be opened

    // Plays from a position, plays times in all; every repeat starts there again. Nothing on failure.
    Ref<SoundChannel> play(const Ref<Sound>& sound, double fromMilliseconds = 0, int plays = 1, double volume = 1);

    double volume() const;
    void setVolume(double volume); // of everything; at 0 channels run on silently
    void advance(double milliseconds); // tells ends of channels; moves them when silent

private:
    struct Inside;
    std::unique_ptr<Inside> inside;
};

} // namespace olvara
