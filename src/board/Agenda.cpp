#include "board/Agenda.h"

#include <algorithm>
#include <utility>

namespace olvara::board {

void Agenda::after(Steps steps, Wait wait, Deed deed) {
    ++waiting[static_cast<std::size_t>(wait)];
    const Steps ahead = std::clamp<Steps>(steps, 1, kSlots - 1);
    slots[static_cast<std::size_t>(time + ahead) % kSlots].push_back({wait, std::move(deed)});
}

void Agenda::step() {
    ++time;
    auto& due = slots[static_cast<std::size_t>(time) % kSlots];
    if (due.empty())
        return;
    std::swap(present, due);
    for (Due& one : present) {
        --waiting[static_cast<std::size_t>(one.wait)]; // first: a deed may ask whether it was the last
        one.deed();
    }
    present.clear();
}

} // namespace olvara::board
