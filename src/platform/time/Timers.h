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

    void start();
    void stop();  // keeps the ticks counted so far
    void reset(); // stops and starts counting anew
    bool running() const;
    int ticks() const;
    int ticksLeft() const; // 0 for an endless one
    double period() const;
    void setPeriod(double milliseconds);

    // Goes on in the background of a phone that otherwise lets programs sleep.
    void setRunsInBackground(bool runs);

private:
    friend class Timers;
    Timers& timers;
    double periodMs;
    int count;
    int ticked = 0;
    double due = 0;
    std::int64_t order = 0;
    bool started = false;
    bool inBackground = false;
    std::function<void()> onTick;
    std::function<void()> onComplete;
};

// All timers of an application, run once a turn: by due time, then in the order in which they were set. A timer set
// during a turn waits for the next one; one stopped by an earlier callback of the same turn does not fire.
class Timers {
public:
    explicit Timers(const Clock& clock) : clock(clock) {}

    using Id = int;
    Id after(double milliseconds, std::function<void()> call);                       // once
    Id after(double milliseconds, const Counted* owner, std::function<void()> call); // once, unless the owner has gone
    void cancel(Id timer); // harmless for 0 and for one that has fired

    // A timer that is already running.
    Ref<Timer> every(double milliseconds, std::function<void()> onTick, int count = 0);

    void runDue();
    void setSleeping(bool sleeping); // only timers marked for the background run on
    const Clock& time() const { return clock; }

private:
    friend class Timer;
    const Clock& clock;
    std::vector<Ref<Timer>> running;
    std::int64_t nextOrder = 0;
    bool sleeping = false;
    Id nextId = 1;
    std::vector<std::pair<Id, Ref<Timer>>> oneShots;
};

} // namespace olvara
