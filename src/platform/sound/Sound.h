#pragma once

#include "platform/event/EventDispatcher.h"

#include <functional>
#include <memory>
#include <span>
#include <string>

namespace olvara {

class Mixer;

// Audio that can be played: loaded whole, or streamed from a file. Several channels may play it at once.
class Sound : public Counted {
public:
    double length() const; // milliseconds
    ~Sound() override;

    struct Inside;
    const std::unique_ptr<Inside> inside;

private:
    friend class Mixer;
    explicit Sound(std::unique_ptr<Inside> inside);
};

// One playing sound. Sends "soundComplete" after the last repeat, not after a stop.
class SoundChannel : public EventDispatcher {
public:
    double position() const; // milliseconds in the sound
    double volume() const;
    void setVolume(double volume);
    void stop();
    bool playing() const;
    ~SoundChannel() override;

private:
    friend class Mixer;
    struct Inside;
    explicit SoundChannel(std::shared_ptr<Inside> inside);
    std::shared_ptr<Inside> inside;
};

// The sounds of one application. With Kind::silent nothing is heard, and channels move by the application's clock.
class Mixer {
public:
    enum class Kind { device, silent };
    explicit Mixer(Kind kind);
    ~Mixer();

    Ref<Sound> decode(Bytes mp3);           // throws DecodeError
    Ref<Sound> stream(std::string file);    // throws DecodeError where it can't be opened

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
