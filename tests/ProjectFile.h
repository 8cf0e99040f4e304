#pragma once

#include <filesystem>

namespace olvara {

// A file of the project, such as a test's sound or the finished content, by its path from the project's folder.
inline std::filesystem::path projectFile(const std::filesystem::path& name) {
    // The compiler's cache may have made this file's own path relative to the build folder, where tests begin.
    static const auto project = std::filesystem::absolute(__FILE__).parent_path().parent_path().lexically_normal();
    return project / name;
}

} // namespace olvara
