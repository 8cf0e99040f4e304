#pragma once

#include "model/vos/TaskVO.h"
#include "platform/base/Geometry.h"

namespace olvara {

// A sea friend who collects what a task asks for, and what becomes of the pieces that reach it.
struct TaskCreature {
    const char* name;   // of its bundle and clip
    Point target;       // where pieces fly to: from the clip's middle, in its own units
    double targetScale; // to which they shrink there …
    double targetDelay; // … in so many seconds
    double scale = 1;   // beside the others
    bool stopsNested = true;     // what it is made of rests with it
    bool changesByState = false; // it looks and moves otherwise the more it has
    double flightTime = 1.8;     // seconds in which it leaves
};

// Nothing for the tasks that nobody collects for.
const TaskCreature* creatureFor(const TaskVO& task);

} // namespace olvara
