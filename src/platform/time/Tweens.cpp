#include "platform/time/Tweens.h"

#include "platform/time/TweenList.h"

#include <algorithm>
#include <utility>

namespace olvara {

Tweens::Tweens() : list(make<TweenList>()) {}

Tweens::~Tweens() { list->clear(); }

Ref<Tween> Tweens::to(Counted& target, double seconds, std::vector<Goal> goals, TweenOptions options) {
    const bool paused = options.paused;
    return begin(Ref<Tween>::adopt(new Tween(list, &target, seconds, std::move(goals), std::move(options))), paused);
}

Ref<Tween> Tweens::from(Counted& target, double seconds, std::vector<Goal> goals, TweenOptions options) {
    const bool paused = options.paused;
    auto tween = Ref<Tween>::adopt(new Tween(list, &target, seconds, std::move(goals), std::move(options)));
    for (Tween::Move& move : tween->moves) {
        move.start = std::exchange(move.end, move.property.get(target));
        move.property.set(target, move.start);
    }
    tween->startIsKnown = true;
    return begin(tween, paused);
}

Ref<Tween> Tweens::toInFrames(Counted& target, int frames, std::vector<Goal> goals, TweenOptions options) {
    options.inFrames = true;
    return to(target, frames, std::move(goals), std::move(options));
}

Ref<Tween> Tweens::along(Counted& target, double seconds, Property x, Property y, std::vector<Point> points, TweenOptions options,
                         std::vector<Goal> others) {
    const bool paused = options.paused;
    return begin(Tween::curved(list, target, seconds, x, y, std::move(points), std::move(options), std::move(others)), paused);
}

Ref<Timeline> Tweens::timeline(TweenOptions options) {
    const bool paused = options.paused;
    auto timeline = Ref<Timeline>::adopt(new Timeline(list, std::move(options)));
    if (!paused)
        timeline->play();
    return timeline;
}

Ref<Tween> Tweens::delayedCall(double seconds, std::function<void()> call) { return delayedCall(seconds, nullptr, std::move(call)); }

Ref<Tween> Tweens::delayedCall(double seconds, const Counted* owner, std::function<void()> call) {
    auto tween = Ref<Tween>::adopt(new Tween(list, nullptr, 0, {}, {.delay = seconds, .owner = owner, .onComplete = std::move(call)}));
    tween->play();
    return tween;
}

Ref<Tween> Tweens::begin(const Ref<Tween>& tween, bool paused) {
    if (paused)
        return tween;
    tween->play();
    if (tween->running() && tween->allPlays() == 0)
        tween->finish();
    return tween;
}

void Tweens::killOf(const Counted& target) {
    const auto& moving = list->of(target);
    const std::vector<Ref<Tween>> all(moving.begin(), moving.end()); // killing takes them out of the list
    for (const auto& tween : all)
        tween->kill();
}

bool Tweens::isTweened(const Counted& target) const {
    return std::ranges::any_of(list->of(target), [](const Tween* tween) { return tween->running(); });
}

void Tweens::advance(double seconds) { list->advance(seconds); }

std::size_t Tweens::count() const { return list->count(); }

} // namespace olvara
