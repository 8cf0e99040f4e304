#pragma once

#include "platform/value/Value.h"

#include <filesystem>
#include <optional>
#include <span>
#include <string_view>

namespace olvara {

// A folder that the application may read and, unless it is the package, write. Paths are relative to it and cannot lead
// out of it. Every write goes to a side file, is flushed, and is renamed over the old one: a kill leaves the old or the
// new file whole.
class Folder {
public:
    explicit Folder(std::filesystem::path root, bool writable = true);

    bool exists(std::string_view path) const;
    std::optional<Bytes> read(std::string_view path) const; // nothing where it can't be read
    bool write(std::string_view path, std::span<const std::uint8_t> data); // false, with a log line, on failure
    bool rename(std::string_view from, std::string_view to);
    void remove(std::string_view path); // a folder is renamed at once and deleted later
    std::vector<std::string> list(std::string_view path = {}) const; // names in text order
    std::filesystem::path full(std::string_view path) const; // throws std::invalid_argument where it leads out

private:
    std::filesystem::path root;
    bool writable;
};

} // namespace olvara
