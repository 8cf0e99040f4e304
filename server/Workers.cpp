#include "server/Workers.h"

namespace olvara::server {

void Workers::enqueue(std::function<void()> connection) {
    const std::lock_guard lock(mutex);
    waiting.push(std::move(connection));
    if (waiting.size() > idle)
        threads.emplace_back([this] { work(); });
    else
        changed.notify_one();
}

void Workers::shutdown() {
    {
        const std::lock_guard lock(mutex);
        isEnding = true;
    }
    changed.notify_all();
    for (std::thread& thread : threads)
        thread.join();
}

void Workers::work() {
    std::unique_lock lock(mutex);
    while (true) {
        ++idle;
        changed.wait(lock, [this] { return !waiting.empty() || isEnding; });
        --idle;
        if (waiting.empty())
            return;
        const std::function<void()> connection = std::move(waiting.front());
        waiting.pop();
        lock.unlock();
        connection();
        lock.lock();
    }
}

} // namespace olvara::server
