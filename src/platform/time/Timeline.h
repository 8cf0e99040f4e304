#pragma once

#include "platform/time/Tween.h"

namespace olvara {

// Steps in sequence, each starting at the end of those before it plus its own delay (negative for an overlap). A late
// frame runs every step that it passed, in order, with all its calls. Each step has an ease and may run back; the timeline
// as a whole doesn't.
//
//     auto wobble = tweens.timeline({.repeat = -1});
//     wobble->to(*icon, 0.2, {{prop::scale, 1.1}}).to(*icon, 0.2, {{prop::scale, 1}}).call([] { ... }, 0.5);
class Timeline : public Tween {
public:
    // Of the options, "paused", "inFrames" and "owner" are the timeline's own.
    Timeline& to(Counted& target, double seconds, std::vector<Goal> goals, TweenOptions options = {});
    // A step along a curve, like Tweens::along().
    Timeline& along(Counted& target, double seconds, Property x, Property y, std::vector<Point> points, TweenOptions options = {},
                    std::vector<Goal> others = {});
    Timeline& call(std::function<void()> call, double delay = 0);
    double duration() const { return lastEnd; } // of one play

private:
    friend class Tween;
    friend class Tweens;

    struct Step {
        Ref<Tween> tween;
        double start;
        double end;
    };

    Timeline(const Weak<TweenList>& list, TweenOptions options);

    double playLength() const override { return lastEnd; }
    bool show(double newPosition) override;
    bool holdTargets() override;
    void letTargetsGo() override;
    void forgetCalls() override;

    void add(const Ref<Tween>& tween, double delay);
    void stepWasKilled(Tween& step);
    bool moveSteps(double to);
    double nextEdge(double to) const;
    void moveStep(const Step& step);
    void rewindSteps(); // without calls

    std::vector<Step> steps;
    double nextStart = 0; // of a step without a delay
    double lastEnd = 0;
    double now = 0;       // where the steps stand
    int currentPlay = 0;  // from 0
};

} // namespace olvara
