#pragma once

#include "platform/base/Hold.h"
#include "platform/event/Event.h"
#include "platform/time/Timers.h"

#include <string>
#include <vector>

namespace olvara {

// The time between a level's last moment and the way back to the hub. A film may fill it; without one, and in a game without a
// screen, there is a pause. Then the news of the end go out.
class LevelEnding : public Counted {
public:
    // At once when the player has left the level.
    void show(const std::string& ending, std::vector<Ref<Event>> newsOfEnd);

private:
    void finish();

    std::vector<Ref<Event>> news;
    Hold film;
    Timers::Id latestEnd = 0;
};

} // namespace olvara
