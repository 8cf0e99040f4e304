#include "platform/display/FrameCalls.h"

#include "platform/event/Errors.h"


#include <algorithm>

namespace olvara {

void FrameCalls::next(const Counted* owner, std::string_view name, std::function<void()> call) {
    const int frame = begun + 1;
    const auto isSame = [&](const Waiting& one) { return one.frame == frame && one.name == name && one.owner.get() == owner; };
    if (std::ranges::none_of(waiting, isSame))
        waiting.push_back({frame, owner != nullptr, const_cast<Counted*>(owner), std::string(name), std::move(call)});
}

void FrameCalls::after(int frames, std::function<void()> call) {
    waiting.push_back({begun + std::max(frames, 1), false, {}, {}, std::move(call)});
}

void FrameCalls::beginFrame() {
    ++begun;
    const auto isDue = [this](const Waiting& one) { return one.frame <= begun; };
    const auto firstLater = std::stable_partition(waiting.begin(), waiting.end(), isDue);
    const std::vector<Waiting> due(std::make_move_iterator(waiting.begin()), std::make_move_iterator(firstLater));
    waiting.erase(waiting.begin(), firstLater);
    for (const Waiting& one : due)
        if (!one.hasOwner || one.owner)
            runGuarded(one.call);
}

} // namespace olvara
