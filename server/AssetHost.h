#pragma once

#include "server/Web.h"

#include <filesystem>

namespace olvara::server {

// Hands out the files that the game downloads: pictures, sounds and the game data.
class AssetHost {
public:
    explicit AssetHost(std::filesystem::path folder) : folder(std::move(folder)) {}

    static bool isFor(const Request& request) { return request.path.starts_with(kRoot); }
    Reply answer(const Request& request) const;

private:
    static constexpr std::string_view kRoot = "/cdn/";

    std::filesystem::path fileFor(const Request& request) const;

    const std::filesystem::path folder;
};

} // namespace olvara::server
