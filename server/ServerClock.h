#pragma once

#include <atomic>
#include <chrono>

namespace olvara::server {

// The time by which the server counts lives, sales and waiting times: the machine's, until a test sets its own.
class ServerClock {
public:
    // Unix time in whole seconds.
    double now() const {
        const double own = ownTime;
        if (own != kNone)
            return own;
        using namespace std::chrono;
        return static_cast<double>(duration_cast<seconds>(system_clock::now().time_since_epoch()).count());
    }

    void set(double unixSeconds) { ownTime = unixSeconds; }
    void advance(double seconds) { set(now() + seconds); } // the clock stands still afterwards

private:
    static constexpr double kNone = -1;
    std::atomic<double> ownTime = kNone;
};

} // namespace olvara::server
