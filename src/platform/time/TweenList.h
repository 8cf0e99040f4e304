#pragma once

#include "platform/time/Tween.h"

#include <ranges>
#include <unordered_map>
#include <vector>

namespace olvara {

// The moving tweens of one application in the order in which they began, and those of each object.
class TweenList : public Counted {
public:
    void add(Tween& tween);
    void advance(double seconds);
    void clear();
    void noteStanding() { someStand = true; }
    std::size_t count() const;

    void link(const Counted& target, Tween& tween) { byTarget.emplace(&target, &tween); }
    void unlink(const Counted& target, const Tween& tween);
    // Steps of moving timelines are among them.
    auto of(const Counted& target) const {
        const auto [first, last] = byTarget.equal_range(&target);
        return std::ranges::subrange(first, last) | std::views::values;
    }

private:
    void dropStanding();

    std::vector<Ref<Tween>> tweens;
    std::unordered_multimap<const Counted*, Tween*> byTarget;
    bool someStand = false;
};

} // namespace olvara
