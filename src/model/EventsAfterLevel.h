#pragma once

#include "model/vos/LevelResultVO.h"
#include "platform/event/Event.h"
#include "platform/value/Value.h"

#include <vector>

namespace olvara {

// What the hub shows after a level, one after another: first how it ended, then offers, friends and lessons that are due, last
// what a fish says about it. Some news don't wait and go out at once.
std::vector<Ref<Event>> eventsAfterLevel(const LevelResultVO& result);

// Lessons of the hub that an earlier run of the game may have left out, by what the player has. A list of events.
Value missedLessons();

// The lesson that points at the button of the extra rounds; nothing while none is due.
Ref<Event> loopLesson();

} // namespace olvara
