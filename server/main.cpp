#include "server/GameServer.h"

#include <charconv>
#include <csignal>
#include <cstdio>
#include <iostream>
#include <string_view>

namespace {

constexpr const char* kUsage = "usage: olvara-server [--port 8080] --assets DIR --data DIR";

// Reads "--port 8080 --assets DIR --data DIR". Throws std::invalid_argument.
olvara::GameServer::Options optionsFrom(int count, char** words) {
    olvara::GameServer::Options options;
    for (int i = 1; i < count; i += 2) {
        const std::string_view name = words[i], value = i + 1 < count ? words[i + 1] : "";
        const char* end = value.data() + value.size();
        if (name == "--assets" && !value.empty())
            options.assets = value;
        else if (name == "--data" && !value.empty())
            options.data = value;
        else if (name != "--port" || value.empty() || std::from_chars(value.data(), end, options.port).ptr != end)
            throw std::invalid_argument(kUsage);
    }
    if (options.assets.empty() || options.data.empty())
        throw std::invalid_argument(kUsage);
    return options;
}

} // namespace

int main(int count, char** words) {
    // The server's threads leave these signals to this one, which waits for them.
    sigset_t ends;
    sigemptyset(&ends);
    for (const int signal : {SIGINT, SIGTERM})
        sigaddset(&ends, signal);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);

    try {
        olvara::GameServer server(optionsFrom(count, words));
        std::cout << server.address() << std::endl;
        int signal = 0;
        sigwait(&ends, &signal);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "olvara-server: " << error.what() << '\n';
        return 1;
    }
}
