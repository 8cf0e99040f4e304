#pragma once

#include <cstdint>

namespace olvara {

// The one source of time. Both readings stand still within a turn of the main loop.
class Clock {
public:
    virtual ~Clock() = default;

    double milliseconds() const { return sinceStart; }           // since the program started
    std::int64_t unixMilliseconds() const { return sinceEpoch; } // since 1970
    double unixSeconds() const { return static_cast<double>(sinceEpoch) / 1000.0; }

    virtual void beginTurn() = 0; // takes the time for the turn that begins

protected:
    double sinceStart = 0;
    std::int64_t sinceEpoch = 0;
};

// The machine's time.
class SystemClock : public Clock {
public:
    SystemClock();
    void beginTurn() override;

private:
    std::int64_t startedAt;
};

// Time that a test or the driver moves on by hand.
class ManualClock : public Clock {
public:
    explicit ManualClock(std::int64_t unixMilliseconds = 1767225600000) { sinceEpoch = unixMilliseconds; }
    void beginTurn() override {}
    void advance(double milliseconds);
    void setUnixMilliseconds(std::int64_t time) { sinceEpoch = time; } // the player changes the device's clock
};

} // namespace olvara
