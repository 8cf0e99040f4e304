#pragma once

#include "platform/value/Value.h"

#include <filesystem>

namespace olvara {

// A file that holds one value, such as the player's state, in the binary format of all data.
class ValueFile {
public:
    explicit ValueFile(std::filesystem::path path) : path(std::move(path)) {}

    Value read(); // absent where there is no file, or, with a log line, none that can be read
    // Takes an encoded value, whole or not at all; a file that could not be read is kept beside it. Throws std::system_error.
    void write(const Bytes& encoded);

private:
    const std::filesystem::path path;
    bool unreadable = false;
};

} // namespace olvara
