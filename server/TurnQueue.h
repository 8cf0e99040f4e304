#pragma once

#include "platform/base/Hold.h"

#include <condition_variable>
#include <cstdint>
#include <mutex>

namespace olvara::server {

// Lets calls through one at a time, in the order in which they came.
class TurnQueue {
public:
    // Waits for the turn, which lasts as long as the hold.
    [[nodiscard]] Hold take() {
        std::unique_lock lock(mutex);
        const std::uint64_t number = next++;
        changed.wait(lock, [&] { return serving == number; });
        return Hold([this] { end(); });
    }

private:
    void end() {
        {
            const std::lock_guard lock(mutex);
            ++serving;
        }
        changed.notify_all();
    }

    std::mutex mutex;
    std::condition_variable changed;
    std::uint64_t next = 0;
    std::uint64_t serving = 0;
};

} // namespace olvara::server
