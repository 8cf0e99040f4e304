#pragma once

#include "platform/base/Counted.h"
#include "platform/time/Clock.h"
#include "platform/time/Ease.h"
#include "platform/time/Path.h"
#include "platform/time/Property.h"

#include <functional>
#include <limits>
#include <vector>

namespace olvara {

class Tweens;

// Where a property goes.
struct Goal {
    Property property;
    double value;
};

// How a tween runs; every part can be left out.
struct TweenOptions {
    double delay = 0; // seconds before the start values are read
    Ease ease = Ease::quadOut;
    int repeat = 0;          // plays once more for each; -1 for ever
    bool backAndForth = false; // every second play runs back, its ease mirrored
    double pause = 0;        // seconds between plays
    bool paused = false;     // made standing still
    std::function<void()> onStart; // after the delay
    std::function<void()> onStep;
    std::function<void()> onComplete; // after the last step, which writes the exact end values
    std::function<void()> onReverseComplete;
};

// One running movement. Holds its target until it ends.
class Tween : public Counted {
public:
    void play();        // on from where it stands
    void restart();     // from the start, delay left out
    void reverse();     // back from where it stands to the start
    void playBackwards(); // from the end to the start
    void pause();
    void finish();      // jumps to the end; the end call runs inside
    void kill();        // stops for good; no end call comes
    double progress() const; // 0 to 1
    void setProgress(double progress);
    bool running() const;  // between the end of the delay and the end
    bool finished() const; // ended or killed

protected:
    friend class Tweens;
    friend class Timeline;
    struct Inside;
    Tween();
    ~Tween() override;
    std::unique_ptr<Inside> inside;
};

// Steps in sequence, each starting at the end of those before it plus its own delay (negative for an overlap). A late
// frame runs every step that it passed, in order, with all its calls.
//
//     auto wobble = tweens.timeline({.repeat = -1});
//     wobble->to(*icon, 0.2, {{prop::scale, 1.1}}).to(*icon, 0.2, {{prop::scale, 1}}).call([] { ... }, 0.5);
class Timeline : public Tween {
public:
    Timeline& to(Counted& target, double seconds, std::vector<Goal> goals, TweenOptions options = {});
    Timeline& together(std::vector<std::function<void(Timeline&)>> steps); // side by side; the longest counts
    Timeline& call(std::function<void()> call, double delay = 0);
    double duration() const;

private:
    friend class Tweens;
    Timeline();
};

// The delayed calls and tweens of one application, moved on once a turn by the seconds that passed while it was not in
// the background.
class Tweens {
public:
    Tweens();
    ~Tweens();

    // With 0 seconds and no delay everything, the end call too, happens inside the call.
    Ref<Tween> to(Counted& target, double seconds, std::vector<Goal> goals, TweenOptions options = {});
    // Starts at the given values and ends at those that the object had when this was called.
    Ref<Tween> from(Counted& target, double seconds, std::vector<Goal> goals, TweenOptions options = {});
    // The same with a length in upper-layer frames.
    Ref<Tween> toInFrames(Counted& target, int frames, std::vector<Goal> goals, TweenOptions options = {});
    // Moves two properties along a curve from where the object stands through the points.
    Ref<Tween> along(Counted& target, double seconds, Property x, Property y, std::vector<Point> points, TweenOptions options = {});
    Ref<Timeline> timeline(TweenOptions options = {});

    // Runs the call after the seconds; with 0 in the next step, never inside this call. Killing the tween cancels it.
    Ref<Tween> delayedCall(double seconds, std::function<void()> call);

    void killOf(const Counted& target); // all of an object, with those still waiting and its steps in timelines
    bool isTweened(const Counted& target) const; // from the end of a delay to the end

    void advance(double seconds);
    std::size_t count() const;

private:
    struct Inside;
    std::unique_ptr<Inside> inside;
};

} // namespace olvara
