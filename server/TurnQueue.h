#pragma once

#include "platform/base/Hold.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <utility>

namespace olvara::server {

// Lets calls through one at a time, in the order in which they came. Each end wakes the next one alone.
class TurnQueue {
public:
    // Waits for the turn, which lasts as long as the hold.
    [[nodiscard]] Hold take() {
        std::unique_lock lock(mutex);
        if (std::exchange(isTaken, true)) {
            Waiting self;
            waiting.push_back(&self);
            self.changed.wait(lock, [&self] { return self.isNext; });
        }
        return Hold([this] { end(); });
    }

private:
    struct Waiting {
        std::condition_variable changed;
        bool isNext = false;
    };

    void end() {
        const std::lock_guard lock(mutex);
        if (waiting.empty()) {
            isTaken = false;
            return;
        }
        Waiting& next = *waiting.front();
        waiting.pop_front();
        next.isNext = true;
        next.changed.notify_one(); // with the lock: it is gone soon after
    }

    std::mutex mutex;
    std::deque<Waiting*> waiting;
    bool isTaken = false;
};

} // namespace olvara::server
