#include "platform/time/TweenList.h"

#include "platform/event/Errors.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace olvara {

void TweenList::add(Tween& tween) {
    if (!std::exchange(tween.isListed, true))
        tweens.emplace_back(&tween);
}

void TweenList::advance(double seconds) {
    const std::size_t already = tweens.size(); // those that begin meanwhile wait for the next step
    for (std::size_t i = 0; i < already; ++i) {
        Tween& tween = *tweens[i];
        if (tween.moving) // a property that can't be set stops no other tween
            runGuarded([&] { tween.advance(tween.inFrames ? 1 : seconds); });
    }
    if (std::exchange(someStand, false))
        dropStanding();
}

void TweenList::dropStanding() {
    auto firstStanding = tweens.begin();
    for (auto tween = tweens.begin(); tween != tweens.end(); ++tween)
        if ((*tween)->moving)
            std::iter_swap(firstStanding++, tween);

    // What ends with them may begin other tweens, so the list must be whole by then.
    std::vector<Ref<Tween>> standing(std::make_move_iterator(firstStanding), std::make_move_iterator(tweens.end()));
    tweens.erase(firstStanding, tweens.end());
    for (const auto& tween : standing)
        tween->isListed = false;
}

void TweenList::clear() {
    const auto last = std::exchange(tweens, {});
    byTarget.clear();
}

std::size_t TweenList::count() const {
    return std::ranges::count_if(tweens, [](const Ref<Tween>& tween) { return tween->moving; });
}

void TweenList::unlink(const Counted& target, const Tween& tween) {
    const auto found = byTarget.find(&target);
    if (found == byTarget.end())
        return;
    std::erase(found->second, &tween);
    if (found->second.empty())
        byTarget.erase(found);
}

const std::vector<Tween*>& TweenList::of(const Counted& target) const {
    static const std::vector<Tween*> none;
    const auto found = byTarget.find(&target);
    return found == byTarget.end() ? none : found->second;
}

} // namespace olvara
