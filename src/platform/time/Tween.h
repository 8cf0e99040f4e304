#pragma once

#include "platform/base/Counted.h"
#include "platform/time/Ease.h"
#include "platform/time/Path.h"
#include "platform/time/Property.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace olvara {

class Timeline;
class TweenList;

// Where a property goes.
struct Goal {
    Property property;
    double value;
};

// How a tween runs; every part can be left out.
struct TweenOptions {
    double delay = 0; // seconds before the start values are read
    Ease ease = Ease::quadOut;
    int repeat = 0;            // plays once more for each; -1 for ever
    bool backAndForth = false; // every second play runs back, its ease mirrored
    double pause = 0;          // seconds between plays
    bool paused = false;       // waits for play()
    bool inFrames = false;     // delay, length and pause count frames, not seconds
    const Counted* owner = nullptr;   // the tween ends with it, without an end call
    std::function<void()> onStart = {}; // after the delay
    std::function<void()> onStep = {};
    std::function<void()> onComplete = {}; // after the last step, which writes the exact end values
};

// One movement of an object. While it moves it lives by itself and holds its target. Before that somebody must hold it, and
// its target may go.
class Tween : public Counted {
public:
    ~Tween() override;

    void play();   // begins what was made paused
    void finish(); // jumps to the end; the end call runs inside
    void kill();   // stops for good; no end call comes

    bool running() const { return stage == Stage::running; } // between the end of the delay and the end
    bool finished() const { return stage == Stage::ended || stage == Stage::killed; }

protected:
    friend class Tweens;
    friend class TweenList;
    friend class Timeline;

    enum class Stage : std::uint8_t { ready, waiting, running, ended, killed }; // ready: not yet played

    // A property on its way. Taken: a later tween moves it now.
    struct Move {
        Property property;
        double start = 0;
        double end = 0;
        bool taken = false;
    };

    Tween(const Weak<TweenList>& list, Counted* target, double length, std::vector<Goal> goals, TweenOptions options);

    // Two of its properties follow a curve from where the object stands through the points.
    static Ref<Tween> curved(const Weak<TweenList>& list, Counted& target, double length, Property x, Property y, std::vector<Point> points,
                             TweenOptions options, std::vector<Goal> others);

    // What a timeline does otherwise.
    virtual double playLength() const { return length; }
    virtual bool show(double newPosition); // false if a call on the way has ended the tween
    virtual bool holdTargets();            // false if the target has gone
    virtual void letTargetsGo();
    virtual void forgetCalls(); // and what they hold

    void enter(); // the delay is over
    void advance(double time);
    void goTo(double newPosition); // with all calls, the end call too
    bool moveOn(double newPosition); // with all calls on the way; false like show()
    void end();
    void rewind(); // for another play of its timeline
    void stopMoving();
    void takeProperties();
    void learnStart();
    void setProperties(double way); // 0: the start, 1: the end
    void followPath(Counted& object, double way); // the first two of them
    bool run(std::function<void()>& call); // false like show()

    double allPlays() const;     // how long they take together; infinite for an endless tween
    double lastPosition() const; // the end; of an endless tween, that of the present play
    double startOf(int play) const;
    int playAt(double position) const;
    double timeInPlay(double position, int play) const;

    // What every step needs stands first, so that thousands of running tweens stay cheap.
    Stage stage = Stage::ready;
    bool moving = false; // on with every step of the clock
    bool startIsTold = false, startIsKnown = false;
    bool backAndForth, inFrames, hasOwner, hasTarget;
    int repeat;
    double position; // since the end of the delay, over all plays
    double length;   // of one play
    double betweenPlays;
    Ease ease;
    Ref<Counted> target; // while it moves
    std::vector<Move> moves;
    std::unique_ptr<Path> path; // that the first two moves follow together
    std::function<void()> onStep;

    int journey = 0; // changes whenever something ends the tween, maybe in the middle of a step
    bool isListed = false;
    Timeline* timeline = nullptr; // whose step it is
    Weak<TweenList> list;
    Weak<Counted> possibleTarget;
    Weak<const Counted> owner;
    std::function<void()> onStart, onComplete;
};

} // namespace olvara
