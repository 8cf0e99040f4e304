#pragma once

#include <condition_variable>
#include <functional>
#include <httplib.h>
#include <mutex>
#include <queue>
#include <thread>
#include <vector>

namespace olvara::server {

// Gives every connection a thread, so that a slow download or an answer that has to wait holds up nobody. Threads whose
// connection has ended take the next one.
class Workers : public httplib::TaskQueue {
public:
    void enqueue(std::function<void()> connection) override;
    void shutdown() override; // waits for the connections that are open

private:
    void work();

    std::mutex mutex;
    std::condition_variable changed;
    std::queue<std::function<void()>> waiting;
    std::vector<std::thread> threads;
    std::size_t idle = 0;
    bool isEnding = false;
};

} // namespace olvara::server
