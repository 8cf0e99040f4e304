#include "platform/time/Timeline.h"

#include "platform/time/TweenList.h"

#include <algorithm>
#include <ranges>
#include <utility>

namespace olvara {

namespace {

constexpr double kSameTime = 1e-6; // seconds

} // namespace

Timeline::Timeline(const Weak<TweenList>& list, TweenOptions options) : Tween(list, nullptr, 0, {}, std::move(options)) {
    backAndForth = false;
}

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
    const bool anyLeft =
        std::ranges::any_of(steps, [](const Step& step) { return step.tween->hasTarget && step.tween->stage != Stage::killed; });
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
    for (const int last = playAt(newPosition); currentPlay < last; ++currentPlay) {
        if (!moveSteps(lastEnd))
            return false;
        rewindSteps();
    }
    if (!moveSteps(timeInPlay(newPosition, currentPlay)))
        return false;
    position = newPosition;
    return true;
}

// Moves the steps from edge to edge, so that starts and ends on the way come in their order.
bool Timeline::moveSteps(double to) {
    const int before = journey;
    do {
        now = nextEdge(to);
        position = startOf(currentPlay) + now; // a call may finish the timeline here
        for (std::size_t i = 0; i < steps.size(); ++i) {
            moveStep(Step(steps[i]));
            if (journey != before)
                return false;
        }
    } while (now != to);
    return true;
}

// The nearest start or end of a step on the way.
double Timeline::nextEdge(double to) const {
    double edge = to;
    for (const Step& step : steps)
        if (!step.tween->finished())
            edge = std::min(edge, step.tween->running() ? step.end : step.start);
    return std::max(edge, now);
}

void Timeline::moveStep(const Step& step) {
    if (step.tween->finished() || step.start >= now + kSameTime)
        return;
    if (!step.tween->running())
        step.tween->enter();
    step.tween->goTo(now - step.start);
}

// The last step first, so that each property ends where the first of them began.
void Timeline::rewindSteps() {
    now = 0;
    for (const Step& step : std::views::reverse(steps))
        if (step.tween->stage != Stage::killed)
            step.tween->rewind();
}

} // namespace olvara
