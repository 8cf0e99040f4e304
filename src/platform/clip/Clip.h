#pragma once

#include "platform/clip/ClipBundle.h"
#include "platform/display/Container.h"
#include "platform/display/TextField.h"

namespace olvara {

// Plays a timeline of an animation bundle. It runs by itself, at its own rate, while it is on a stage that is stepped.
// Labels name sequences; at the end of each round it sends "sequenceEnd" (ClipEvent) while the last frame shows, and the
// listener may stop, jump or dispose it. Otherwise it starts over, or holds the last frame with loop off.
class Clip : public Container {
public:
    static constexpr double kFramesPerSecond = 30;

    // A timeline that the bundle lacks (or no bundle) gives a clip that shows nothing and ends what it is asked to play
    // once, on the next frame.
    Clip(Ref<ClipBundle> bundle, std::string_view timeline, std::string_view linkage, const Fonts& fonts,
         double framesPerSecond = kFramesPerSecond);
    ~Clip() override;

    // An empty name plays the whole timeline. False for an unknown sequence: logged, nothing changes.
    bool playSequence(std::string_view sequence, bool nested = true);
    bool hasSequence(std::string_view sequence) const;
    const std::string& sequence() const; // also after it has ended
    std::vector<ClipLabel> sequences() const;

    void play(bool nested = true); // on from where it stands
    void stop(bool nested = true);
    void goToAndPlay(int frame, bool nested = true); // clamped to the timeline
    void goToAndPlay(std::string_view label, bool nested = true);
    void goToAndStop(int frame, bool nested = true);
    void goToAndStop(std::string_view label, bool nested = true);
    void setLoop(bool loop);
    bool loop() const;
    bool standing() const;
    int frame() const;
    int frameCount() const;

    Ref<Clip> nestedClip(std::string_view name) const;
    Ref<TextField> nestedText(std::string_view name) const;

    Rectangle ownBounds() const override; // the timeline's fixed size
    void draw(Canvas& canvas, const DrawState& state) override;

private:
    struct Inside;
    std::unique_ptr<Inside> inside;
};

class ClipEvent : public Event {
public:
    ClipEvent(std::string type, std::string sequence) : Event(std::move(type)), sequence(std::move(sequence)) {}
    std::string sequence;
    const FieldTable& fields() const override;
};

} // namespace olvara
