#pragma once

#include <atomic>
#include <cstdint>
#include <filesystem>

namespace olvara {

// The game's time, shared by the driver's two processes through a small file: the application moves it on, the server
// lives by it, and an application that was started again goes on from it.
class SharedTime {
public:
    explicit SharedTime(const std::filesystem::path& file); // throws std::runtime_error
    ~SharedTime();
    SharedTime(const SharedTime&) = delete;
    SharedTime& operator=(const SharedTime&) = delete;

    std::int64_t unixMilliseconds() const { return *time; }
    void set(std::int64_t unixMilliseconds) { *time = unixMilliseconds; }

private:
    std::atomic<std::int64_t>* time;
};

} // namespace olvara
