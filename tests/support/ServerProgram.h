#pragma once

#include <arpa/inet.h>
#include <csignal>
#include <fcntl.h>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

namespace olvara {

// The server's own program, which a test can kill. Its port stays its own while it doesn't run.
class ServerProgram {
public:
    explicit ServerProgram(const std::filesystem::path& folder) : folder(folder) {
        holdPort();
        start();
    }
    ~ServerProgram() {
        kill();
        ::close(holder);
    }
    ServerProgram(const ServerProgram&) = delete;
    ServerProgram& operator=(const ServerProgram&) = delete;

    int port = 0;

    void restart() {
        kill();
        start();
    }

    void kill() {
        if (process <= 0)
            return;
        ::kill(process, SIGKILL);
        ::waitpid(process, nullptr, 0);
        process = 0;
    }

private:
    // The server may listen where this socket is bound, which never listens itself; nobody else is given the port.
    void holdPort() {
        const int yes = 1;
        sockaddr_in place{};
        place.sin_family = AF_INET;
        place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t length = sizeof place;
        if (::setsockopt(holder, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes) != 0 ||
            ::bind(holder, reinterpret_cast<sockaddr*>(&place), length) != 0 ||
            ::getsockname(holder, reinterpret_cast<sockaddr*>(&place), &length) != 0)
            throw std::runtime_error("there is no port for a server");
        port = ntohs(place.sin_port);
    }

    void start() {
        // Made before the fork: a thread of the test may hold a lock that the new process would wait for without end.
        const std::string log = folder / "server.log", number = std::to_string(port), assets = folder / "assets", data = folder / "data";
        int output[2];
        if (::pipe(output) != 0 || (process = ::fork()) < 0)
            throw std::runtime_error("no further process can be started");
        if (process == 0) {
            ::dup2(output[1], STDOUT_FILENO);
            ::dup2(::open(log.c_str(), O_WRONLY | O_CREAT | O_APPEND, 0600), STDERR_FILENO);
            ::execl(OLVARA_SERVER, OLVARA_SERVER, "--port", number.c_str(), "--assets", assets.c_str(), "--data", data.c_str(), nullptr);
            ::_exit(127);
        }
        ::close(output[1]);
        std::string address; // it is told once the server listens
        for (char letter = 0; ::read(output[0], &letter, 1) == 1 && letter != '\n';)
            address += letter;
        ::close(output[0]);
        if (address.empty())
            throw std::runtime_error("the server doesn't start, see " + log);
    }

    const std::filesystem::path folder;
    const int holder = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    pid_t process = 0;
};

} // namespace olvara
