#include "platform/time/Timeline.h"

#include "platform/time/TweenList.h"

#include <algorithm>
#include <utility>

namespace olvara {

namespace {

constexpr double kSameTime = 1e-6; // seconds

} // namespace

Timeline::Timeline(const Weak<TweenList>& list, TweenOptions options) : Tween(list, nullptr, 0, {}, std::move(options)) {}

Timeline& Timeline::to(Counted& target, double seconds, std::vector<Goal> goals, TweenOptions options) {
    const double delay = std::exchange(options.delay, 0);
    add(Ref<Tween>::adopt(new Tween(list, &target, seconds, std::move(goals), std::move(options))), delay);
    return *this;
}

Timeline& Timeline::along(Counted& target, double seconds, Property x, Property y, std::vector<Point> points, TweenOptions options,
                          std::vector<Goal> others) {
    const double delay = std::exchange(options.delay, 0);
    add(curved(list, target, seconds, x, y, std::move(points), std::move(options), std::move(others)), delay);
    return *this;
}

Timeline& Timeline::call(std::function<void()> call, double delay) {
    add(Ref<Tween>::adopt(new Tween(list, nullptr, 0, {}, {.onComplete = std::move(call)})), delay);
    return *this;
}

void Timeline::add(const Ref<Tween>& tween, double delay) {
    const double start = std::max(0.0, nextStart + delay), end = start + tween->allPlays();
    tween->timeline = this;
    steps.push_back({tween, start, end});
    nextStart = std::max(nextStart, end);
    lastEnd = std::max(lastEnd, end);
    if (moving)
        tween->holdTargets();
}

// A timeline whose objects have all been taken from it has nothing left to tell.
void Timeline::stepWasKilled(Tween& killed) {
    killed.letTargetsGo();
    const bool anyLeft = std::ranges::any_of(
        steps, [](const Step& step) { return step.tween->hasTarget && step.tween->stage != Stage::killed; });
    if (!anyLeft)
        kill();
}

bool Timeline::holdTargets() {
    for (const Step& step : steps)
        if (step.tween->stage != Stage::killed && !step.tween->holdTargets())
            step.tween->stage = Stage::killed;
    return true;
}

void Timeline::letTargetsGo() {
    for (const Step& step : steps)
        step.tween->letTargetsGo();
}

void Timeline::forgetCalls() {
    Tween::forgetCalls();
    for (const Step& step : steps)
        step.tween->kill();
}

// Runs play after play up to the new position.
bool Timeline::show(double newPosition) {
    const int last = playAt(newPosition);
    while (currentPlay != last) {
        if (!moveSteps(backwards != runsBack(currentPlay) ? 0 : lastEnd))
            return false;
        currentPlay += backwards ? -1 : 1;
        if (!backAndForth)
            setSteps(backwards ? lastEnd : 0);
    }
    if (!moveSteps(timeInPlay(newPosition, currentPlay)))
        return false;
    position = newPosition;
    return true;
}

void Timeline::jumpTo(double newPosition) {
    position = newPosition;
    currentPlay = playAt(position);
    setSteps(timeInPlay(position, currentPlay));
}

// Moves the steps from edge to edge, so that starts and ends on the way come in their order.
bool Timeline::moveSteps(double to) {
    const bool back = backwards != runsBack(currentPlay);
    const int before = journey;
    do {
        now = nextEdge(to, back);
        position = startOf(currentPlay) + (runsBack(currentPlay) ? lastEnd - now : now); // a call may pause the timeline here
        for (std::size_t i = 0; i < steps.size(); ++i) {
            moveStep(Step(steps[back ? steps.size() - 1 - i : i]), back);
            if (journey != before)
                return false;
        }
    } while (now != to);
    return true;
}

// The nearest start or end of a step on the way.
double Timeline::nextEdge(double to, bool back) const {
    double edge = to;
    for (const Step& step : steps) {
        const Stage stage = step.tween->stage;
        if (back && stage != Stage::ready && stage != Stage::killed)
            edge = std::max(edge, stage == Stage::running ? step.start : step.end);
        if (!back && stage != Stage::ended && stage != Stage::killed)
            edge = std::min(edge, stage == Stage::running ? step.end : step.start);
    }
    return back ? std::min(edge, now) : std::max(edge, now);
}

void Timeline::moveStep(const Step& step, bool back) {
    Tween& tween = *step.tween;
    const bool isReached = back ? step.end > now - kSameTime : step.start < now + kSameTime;
    const bool isDone = tween.stage == (back ? Stage::ready : Stage::ended);
    if (!isReached || isDone || tween.stage == Stage::killed)
        return;
    tween.backwards = back;
    if (!tween.running()) {
        tween.startIsTold = back;
        tween.enter();
    }
    tween.goTo(now - step.start);
    if (back && tween.stage == Stage::ended)
        tween.stage = Stage::ready;
}

void Timeline::setSteps(double to) {
    now = to;
    // Later steps go back to their start, the last one first; then earlier ones go to where they stand by now.
    for (auto step = steps.rbegin(); step != steps.rend(); ++step) {
        if (step->start < to || step->tween->stage == Stage::killed)
            continue;
        step->tween->backwards = true;
        step->tween->jumpTo(0);
        step->tween->stage = Stage::ready;
    }
    for (const Step& step : steps) {
        if (step.start >= to || step.tween->stage == Stage::killed)
            continue;
        step.tween->backwards = false;
        step.tween->learnStart();
        step.tween->jumpTo(std::min(to, step.end) - step.start);
        step.tween->stage = step.end <= to ? Stage::ended : Stage::running;
    }
}

} // namespace olvara
