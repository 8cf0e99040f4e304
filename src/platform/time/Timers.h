#pragma once

#include "platform/event/EventDispatcher.h"
#include "platform/time/Clock.h"

#include <functional>
#include <vector>

namespace olvara {

class Timers;

// Ticks again and again, or a fixed number of times. Made stopped. Missed ticks are not made up: the next one is due a
// period after the last due time or, where that has passed, a period from now.
class Timer : public Counted {
public:
    // count 0 ticks for ever.
    Timer(Timers& timers, double periodInMilliseconds, int count, std::function<void()> onTick, std::function<void()> onComplete = {});

    void start(); // nothing once all ticks are done, until a reset
    void stop();  // keeps the ticks counted so far
    void reset(); // stops and starts counting anew
    bool running() const { return runs; }
    int ticks() const { return ticked; }
    int ticksLeft() const { return count == 0 ? 0 : count - ticked; } // 0 for an endless one

    // Goes on in the background of a phone that otherwise lets programs sleep.
    void setRunsInBackground(bool marked) { inBackground = marked; }

private:
    friend class Timers;
    void tick();

    Timers& timers;
    const double periodMs;
    const int count;
    int ticked = 0;
    int id = 0; // of a one-shot
    double setAt = 0;
    double due = 0;
    std::int64_t order = 0; // of timers due together, the one set first fires first
    bool runs = false;
    bool inBackground = false;
    std::function<void()> onTick;
    std::function<void()> onComplete;
};

// All timers of an application, run once a turn: by due time, then in the order in which they were set. A timer set
// during a turn waits for the next one; one stopped by an earlier callback of the same turn does not fire.
class Timers {
public:
    explicit Timers(const Clock& clock) : clock(clock) {}
    ~Timers(); // stops those that others still hold
    Timers(const Timers&) = delete;
    Timers& operator=(const Timers&) = delete;

    using Id = int;
    Id after(double milliseconds, std::function<void()> call);                       // once
    Id after(double milliseconds, const Counted* owner, std::function<void()> call); // once, unless the owner is over
    void cancel(Id timer); // harmless for 0 and for one that has fired

    // A timer that is already running.
    Ref<Timer> every(double milliseconds, std::function<void()> onTick, int count = 0);

    void runDue();
    void setSleeping(bool sleeping); // only timers marked for the background run on; the others stand still
    const Clock& time() const { return clock; }

private:
    friend class Timer;
    void add(Timer& timer);
    void remove(const Timer& timer);
    bool standsStill(const Timer& timer) const { return sleeping && !timer.inBackground; }

    const Clock& clock;
    std::vector<Ref<Timer>> running;
    std::vector<Ref<Timer>> dueNow; // in this turn; kept for its memory
    std::int64_t lastOrder = 0;
    Id lastId = 0;
    bool sleeping = false;
    double asleepSince = 0;
};

} // namespace olvara
