#pragma once

#include "platform/value/Value.h"

#include <filesystem>
#include <optional>
#include <span>
#include <string_view>
#include <thread>
#include <vector>

namespace olvara {

std::optional<Bytes> readFile(const std::filesystem::path& path); // nothing where there is no plain file to read

// Writes to a side file, flushes it and renames it over the old one, if any: a kill leaves the old or the new file whole.
// Makes the folders that are missing. Throws std::system_error.
void writeFile(const std::filesystem::path& path, std::span<const std::uint8_t> data);

// A folder that the application may read and, unless it is the package, write. Paths are relative to it and cannot lead
// out of it. Files are written whole or not at all, readable by the user alone. Names that begin with a dot are the
// folder's own.
class Folder {
public:
    explicit Folder(std::filesystem::path root, bool writable = true);

    bool exists(std::string_view path) const;
    std::optional<Bytes> read(std::string_view path) const; // nothing where it can't be read
    bool write(std::string_view path, std::span<const std::uint8_t> data); // false, with a log line, on failure
    bool rename(std::string_view from, std::string_view to); // false, with a log line, on failure
    void remove(std::string_view path); // a folder, or all there is for an empty path, is moved away at once and deleted later
    std::vector<std::string> list(std::string_view path = {}) const; // names in text order
    std::filesystem::path full(std::string_view path) const; // throws std::invalid_argument where it leads out

private:
    std::optional<std::filesystem::path> placeFor(std::string_view path, const char* action) const;
    void deleteLeftovers();
    void deleteLater(const std::filesystem::path& folder);

    std::filesystem::path root;
    bool writable;
    std::vector<std::jthread> deletions; // they stop with the folder; the next start deletes the rest
};

} // namespace olvara
