#pragma once

#include "platform/time/Tween.h"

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

    void link(const Counted& target, Tween& tween) { byTarget[&target].push_back(&tween); }
    void unlink(const Counted& target, const Tween& tween);
    const std::vector<Tween*>& of(const Counted& target) const; // steps of moving timelines are among them

private:
    void dropStanding();

    std::vector<Ref<Tween>> tweens;
    std::unordered_map<const Counted*, std::vector<Tween*>> byTarget;
    bool someStand = false;
};

} // namespace olvara
