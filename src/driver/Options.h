#pragma once

#include "platform/base/CommandLine.h"

#include <filesystem>
#include <string>
#include <vector>

namespace olvara {

// What `./drive` was told to start with.
struct Options {
    ScreenSize screen{1366, 768};
    std::string locale;
    std::uint64_t seed = 1;
    std::filesystem::path data;   // storage of the application and of its server
    std::string server;           // another server's address instead of a fresh one
    std::filesystem::path phone;  // settings of the phone's services
    std::filesystem::path content = "build/content";
    bool inside = false;          // this process runs the application itself

    static Options from(int count, char** words); // throws std::invalid_argument
    std::vector<std::string> words() const;       // the same again, for a process of its own
};

} // namespace olvara
