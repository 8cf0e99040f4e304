#pragma once

#include "driver/Options.h"

#include <cstdio>
#include <string>
#include <sys/types.h>

namespace olvara {

// The application in a process of its own, so that it can be killed in the middle of whatever it does. It answers each
// command with one line.
class ApplicationProcess {
public:
    explicit ApplicationProcess(const Options& options); // throws std::runtime_error
    ~ApplicationProcess();
    ApplicationProcess(const ApplicationProcess&) = delete;
    ApplicationProcess& operator=(const ApplicationProcess&) = delete;

    std::string ask(const std::string& command); // throws std::runtime_error when the application is gone
    void end();  // lets it end properly; throws std::runtime_error when it doesn't
    void kill(); // in the middle

private:
    std::string wait(); // how it ended

    pid_t process = 0;
    std::FILE* commands = nullptr;
    std::FILE* answers = nullptr;
};

} // namespace olvara
