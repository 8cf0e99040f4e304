#pragma once

#include <csignal>
#include <fcntl.h>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <sys/wait.h>
#include <unistd.h>

namespace olvara {

// The server's own program, which a test can kill.
class ServerProgram {
public:
    explicit ServerProgram(const std::filesystem::path& folder) : folder(folder) { start("0"); }
    ~ServerProgram() { kill(); }

    int port = 0;

    void restart() {
        kill();
        start(std::to_string(port));
    }

    void kill() {
        if (process <= 0)
            return;
        ::kill(process, SIGKILL);
        ::waitpid(process, nullptr, 0);
        process = 0;
    }

private:
    void start(const std::string& wantedPort) {
        int output[2];
        if (::pipe(output) != 0 || (process = ::fork()) < 0)
            throw std::runtime_error("no further process can be started");
        if (process == 0) {
            ::dup2(output[1], STDOUT_FILENO);
            ::dup2(::open((folder / "server.log").c_str(), O_WRONLY | O_CREAT | O_APPEND, 0600), STDERR_FILENO);
            const std::string assets = folder / "assets", data = folder / "data";
            ::execl(OLVARA_SERVER, OLVARA_SERVER, "--port", wantedPort.c_str(), "--assets", assets.c_str(), "--data",
                    data.c_str(), nullptr);
            ::_exit(127);
        }
        ::close(output[1]);
        std::string address;
        for (char letter = 0; ::read(output[0], &letter, 1) == 1 && letter != '\n';)
            address += letter;
        ::close(output[0]);
        port = std::stoi(address.substr(address.rfind(':') + 1));
    }

    const std::filesystem::path folder;
    pid_t process = 0;
};

} // namespace olvara
