#pragma once

#include <atomic>
#include <chrono>
#include <functional>

namespace olvara::server {

// The time by which the server counts lives, sales and waiting times: the machine's, until a test sets its own.
class ServerClock {
public:
    // Unix time in whole seconds.
    double now() const {
        if (leader)
            return leader();
        const double own = ownTime;
        if (own != kNone)
            return own;
        using namespace std::chrono;
        return static_cast<double>(duration_cast<seconds>(system_clock::now().time_since_epoch()).count());
    }

    void set(double unixSeconds) { ownTime = unixSeconds; }
    void advance(double seconds) { set(now() + seconds); } // the clock stands still afterwards
    void follow(std::function<double()> clock) { leader = std::move(clock); } // before the first call comes in

private:
    static constexpr double kNone = -1;
    std::atomic<double> ownTime = kNone;
    std::function<double()> leader;
};

} // namespace olvara::server
