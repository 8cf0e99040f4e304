#pragma once

#include "platform/base/Log.h"

#include <atomic>
#include <cstdio>
#include <exception>
#include <functional>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

namespace olvara::soak {

// A game in a process of its own that plays until it is killed, in the middle of anything.
class Life {
public:
    Life(const std::function<void()>& game, std::atomic<int>& crashes) : crashes(crashes), process(fork()) {
        if (process != 0)
            return;
        try {
            sendLogTo([](std::string_view) {});
            game();
        } catch (const std::exception& error) {
            std::fprintf(stderr, "the game ended: %s\n", error.what());
        }
        _exit(1); // the server is the parent's
    }
    ~Life() {
        if (waitpid(process, nullptr, WNOHANG) != 0) {
            std::fprintf(stderr, "the game has ended by itself\n");
            ++crashes;
            return;
        }
        kill(process, SIGKILL);
        waitpid(process, nullptr, 0);
    }
    Life(const Life&) = delete;
    Life& operator=(const Life&) = delete;

private:
    std::atomic<int>& crashes;
    const pid_t process;
};

} // namespace olvara::soak
