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
    : backAndForth(options.backAndForth), inFrames(options.inFrames), hasOwner(options.owner), hasTarget(target), repeat(options.repeat),
      position(-std::max(0.0, options.delay)), length(std::max(0.0, length)), betweenPlays(std::max(0.0, options.pause)),
      ease(options.ease), onStep(std::move(options.onStep)), list(list), possibleTarget(target), owner(options.owner),
      onStart(std::move(options.onStart)), onComplete(std::move(options.onComplete)) {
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

Ref<Tween> Tween::curved(const Weak<TweenList>& list, Counted& target, double length, Property x, Property y, std::vector<Point> points,
                         TweenOptions options, std::vector<Goal> others) {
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
    TweenList* const others = list.get();
    if (stage != Stage::ready || !others || !holdTargets())
        return;
    moving = true;
    others->add(*this);
    stage = Stage::waiting;
    if (position >= 0)
        enter();
}

void Tween::finish() {
    const Ref<Tween> self(this); // the end call may drop the last other hold
    play();
    if (!moving)
        return;
    ++journey;
    if (stage == Stage::waiting)
        enter();
    if (moveOn(lastPosition()))
        end();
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
    for (auto* call : {&onStart, &onStep, &onComplete})
        *call = nullptr;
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
    const double to = position + time;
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
    if (moveOn(newPosition) && position >= allPlays())
        end();
}

bool Tween::moveOn(double to) {
    learnStart();
    if (!std::exchange(startIsTold, true) && !run(onStart))
        return false;
    const double last = allPlays();
    if (to > last - kSameTime)
        to = last;
    else if (to < kSameTime)
        to = 0;
    return show(to) && run(onStep);
}

void Tween::end() {
    const Ref<Counted> held = target;
    stage = Stage::ended;
    stopMoving();
    run(onComplete);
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

bool Tween::show(double newPosition) {
    position = newPosition;
    const double time = timeInPlay(position, playAt(position));
    const double part = length > 0 ? time / length : 1;
    setProperties(part > 0 && part < 1 ? ease(part) : part); // exact at both ends
    return true;
}

void Tween::rewind() {
    if (startIsKnown)
        setProperties(0);
    position = 0;
    stage = Stage::ready;
    startIsTold = false;
}

void Tween::setProperties(double way) {
    const Ref<Counted> object = target; // a setter may end the tween
    if (path)
        followPath(*object, way);
    for (std::size_t i = path ? 2 : 0; i < moves.size(); ++i)
        if (!moves[i].taken)
            moves[i].property.set(*object, std::lerp(moves[i].start, moves[i].end, way));
}

void Tween::followPath(Counted& object, double way) {
    const Point point = path->at(way);
    if (!moves[0].taken)
        moves[0].property.set(object, point.x);
    if (!moves[1].taken)
        moves[1].property.set(object, point.y);
}

// Runs one of the tween's calls, taken out of its field because it may end the tween.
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

double Tween::lastPosition() const { return repeat < 0 ? startOf(playAt(position)) + playLength() : allPlays(); }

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
    const bool runsBack = backAndForth && play % 2 == 1;
    return runsBack ? playLength() - time : time;
}

} // namespace olvara
