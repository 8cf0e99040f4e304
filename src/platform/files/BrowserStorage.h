#pragma once

#include <filesystem>
#include <functional>

namespace olvara {

// What a browser keeps for the page: the files of one folder, always all of them in one step. src/web/kept.js does it.
class BrowserStorage {
public:
    static void restore(const std::filesystem::path& folder); // as the page before left it
    static void keep(std::function<void()> then); // told when nothing of it can be lost any more, or the browser keeps nothing
};

} // namespace olvara
