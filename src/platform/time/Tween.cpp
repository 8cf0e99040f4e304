#include "platform/time/Tween.h"

#include "platform/event/Errors.h"
#include "platform/time/PropertyParts.h"
#include "platform/time/Timeline.h"
#include "platform/time/TweenList.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

namespace olvara {

namespace {

constexpr double kSameTime = 1e-6; // seconds; the sum of many frames misses a moment by less

} // namespace

Tween::Tween(const Weak<TweenList>& list, Counted* target, double length, std::vector<Goal> goals, TweenOptions options)
    : backAndForth(options.backAndForth), inFrames(options.inFrames), hasOwner(options.owner), hasTarget(target),
      repeat(options.repeat), position(-std::max(0.0, options.delay)), length(std::max(0.0, length)),
      betweenPlays(std::max(0.0, options.pause)), ease(options.ease), onStep(std::move(options.onStep)), list(list),
      possibleTarget(target), owner(options.owner), onStart(std::move(options.onStart)),
      onComplete(std::move(options.onComplete)), onReverseComplete(std::move(options.onReverseComplete)) {
    moves.reserve(goals.size() + 1);
    for (const Goal& goal : goals) {
        const auto parts = std::ranges::find(propertyParts(), goal.property, &PropertyParts::whole);
        const bool isWhole = parts != propertyParts().end();
        moves.push_back({.property = isWhole ? parts->first : goal.property, .end = goal.value});
        if (isWhole)
            moves.push_back({.property = parts->second, .end = goal.value});
    }
}

Tween::~Tween() = default;

Ref<Tween> Tween::curved(const Weak<TweenList>& list, Counted& target, double length, Property x, Property y,
                         std::vector<Point> points, TweenOptions options, std::vector<Goal> others) {
    if (!points.empty())
        others.insert(others.begin(), {{x, points.back().x}, {y, points.back().y}}); // the path's two come first
    const auto tween = Ref<Tween>::adopt(new Tween(list, &target, length, std::move(others), std::move(options)));
    if (!points.empty()) {
        points.insert(points.begin(), Point{}); // the start, learned when the tween starts
        tween->path = std::make_unique<Path>(std::move(points));
    }
    return tween;
}

void Tween::play() {
    const bool isAtEnd = stage == Stage::ended && position >= lastPosition();
    if (!isAtEnd)
        go(false);
}

void Tween::restart() {
    go(false);
    if (!moving)
        return;
    startIsTold = false;
    jumpTo(0);
    enter();
}

void Tween::reverse() {
    go(true);
    if (stage == Stage::waiting) {
        position = 0;
        enter();
    }
}

void Tween::playBackwards() {
    go(true);
    if (!moving)
        return;
    learnStart();
    jumpTo(lastPosition());
    enter();
}

void Tween::pause() {
    ++journey;
    stopMoving();
}

void Tween::finish() {
    const Ref<Tween> self(this); // the end call may drop the last other hold
    if (finished())
        return;
    go(false);
    if (!moving)
        return;
    if (stage == Stage::waiting)
        enter();
    if (moveOn(lastPosition()))
        end(onComplete);
}

void Tween::kill() {
    if (stage == Stage::killed)
        return;
    const Ref<Tween> self(this);
    stage = Stage::killed;
    ++journey;
    stopMoving();
    forgetCalls();
    if (timeline)
        timeline->stepWasKilled(*this);
}

void Tween::forgetCalls() {
    for (auto* call : {&onStart, &onStep, &onComplete, &onReverseComplete})
        *call = nullptr;
}

double Tween::progress() const {
    if (playLength() <= 0)
        return stage == Stage::ended && !backwards ? 1 : 0;
    return std::clamp((position - startOf(playAt(position))) / playLength(), 0.0, 1.0);
}

void Tween::setProgress(double progress) {
    if (stage == Stage::killed || (!moving && !holdTargets()))
        return;
    ++journey;
    learnStart();
    jumpTo(startOf(playAt(position)) + std::clamp(progress, 0.0, 1.0) * playLength());
    if (!moving)
        letTargetsGo();
    else if (stage == Stage::waiting)
        enter();
}

// Begins or goes on moving, unless the target or the clock has gone.
void Tween::go(bool back) {
    if (stage == Stage::killed)
        return;
    ++journey;
    backwards = back;
    TweenList* others = list.get();
    if (moving || !others || !holdTargets())
        return;
    moving = true;
    others->add(*this);
    if (stage == Stage::ready)
        stage = Stage::waiting;
    if (stage != Stage::waiting || position >= 0)
        enter();
}

void Tween::enter() {
    stage = Stage::running;
    takeProperties();
}

void Tween::advance(double time) {
    if (hasOwner && !owner) {
        kill();
        return;
    }
    const double to = backwards ? position - time : position + time;
    if (stage == Stage::waiting) {
        if (to < -kSameTime) {
            position = to;
            return;
        }
        enter();
    }
    goTo(to);
}

void Tween::goTo(double newPosition) {
    if (!moveOn(newPosition))
        return;
    if (backwards && position <= 0)
        end(onReverseComplete);
    else if (!backwards && position >= allPlays())
        end(onComplete);
}

bool Tween::moveOn(double to) {
    learnStart();
    if (!std::exchange(startIsTold, true) && !backwards && !run(onStart))
        return false;
    const double last = allPlays();
    if (to > last - kSameTime)
        to = last;
    else if (to < kSameTime)
        to = 0;
    return show(to) && run(onStep);
}

void Tween::end(std::function<void()>& call) {
    const Ref<Counted> held = target;
    stage = Stage::ended;
    stopMoving();
    run(call);
}

void Tween::stopMoving() {
    if (!std::exchange(moving, false))
        return;
    letTargetsGo();
    if (TweenList* others = list.get())
        others->noteStanding();
}

bool Tween::holdTargets() {
    TweenList* others = list.get();
    target = possibleTarget.lock();
    if (others && target)
        others->link(*target, *this);
    return target || !hasTarget;
}

void Tween::letTargetsGo() {
    TweenList* others = list.get();
    if (others && target)
        others->unlink(*target, *this);
    target = nullptr;
}

// Properties that already running tweens of the object move are this one's from now on.
void Tween::takeProperties() {
    for (Move& move : moves)
        move.taken = false;
    TweenList* others = list.get();
    if (!others || moves.empty())
        return;
    for (Tween* other : others->of(*target)) {
        if (other == this || !other->running())
            continue;
        for (Move& move : other->moves)
            move.taken = move.taken || std::ranges::find(moves, move.property, &Move::property) != moves.end();
    }
}

void Tween::learnStart() {
    if (std::exchange(startIsKnown, true))
        return;
    for (Move& move : moves)
        move.start = move.property.get(*target);
    if (path)
        path->setStart({moves[0].start, moves[1].start});
}

void Tween::jumpTo(double newPosition) {
    position = newPosition;
    if (startIsKnown)
        show(newPosition);
}

bool Tween::show(double newPosition) {
    position = newPosition;
    const double time = timeInPlay(position, playAt(position));
    const double part = length > 0 ? time / length : backwards ? 0 : 1;
    const double way = part > 0 && part < 1 ? ease(part) : part; // exact at both ends

    const Ref<Counted> object = target; // a setter may end the tween
    if (path)
        followPath(*object, way);
    for (std::size_t i = path ? 2 : 0; i < moves.size(); ++i)
        if (!moves[i].taken)
            moves[i].property.set(*object, std::lerp(moves[i].start, moves[i].end, way));
    return true;
}

void Tween::followPath(Counted& object, double way) {
    const Point point = path->at(way);
    if (!moves[0].taken)
        moves[0].property.set(object, point.x);
    if (!moves[1].taken)
        moves[1].property.set(object, point.y);
}

// Runs one of the tween's calls, taken out of its field because it may end the tween or begin it anew.
bool Tween::run(std::function<void()>& call) {
    if (!call)
        return true;
    const int before = journey;
    auto taken = std::exchange(call, nullptr);
    runGuarded(taken);
    if (stage != Stage::killed)
        call = std::move(taken);
    return journey == before;
}

double Tween::allPlays() const {
    if (repeat == 0)
        return playLength();
    const double round = playLength() + betweenPlays;
    if (repeat > 0)
        return playLength() + repeat * round;
    return round > 0 ? std::numeric_limits<double>::infinity() : 0;
}

double Tween::lastPosition() const {
    return repeat < 0 ? startOf(playAt(position)) + playLength() : allPlays();
}

double Tween::startOf(int play) const { return play == 0 ? 0 : play * (playLength() + betweenPlays); }

int Tween::playAt(double at) const {
    const double round = playLength() + betweenPlays;
    if (repeat == 0 || at <= 0 || round <= 0)
        return 0;
    const int play = static_cast<int>((at + kSameTime) / round);
    return repeat < 0 ? play : std::min(play, repeat);
}

double Tween::timeInPlay(double at, int play) const {
    double time = std::clamp(at - startOf(play), 0.0, playLength());
    if (time > playLength() - kSameTime)
        time = playLength(); // the last of several plays ends exactly, too
    return runsBack(play) ? playLength() - time : time;
}

} // namespace olvara
