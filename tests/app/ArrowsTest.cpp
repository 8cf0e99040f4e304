#include "tests/ProjectFile.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>
#include <map>
#include <string>
#include <vector>

namespace olvara {
namespace {

// The folders of src/, each above those that it may include. Folders of one row know each other.
const std::vector<std::vector<std::string>> kLayers{
    {"platform/base"},
    {"platform/value"},
    {"platform/event", "reward/"},
    {"platform/time", "platform/files"},
    {"platform/net", "platform/graphics"},
    {"platform/"},
    {"core/"},
    {"events/"},
    {"controller/"},
    {"model/"},
    {"view/"},
    {"olvara/"},
    {""},
};
// These know nothing of the game but what stands here.
const std::vector<std::pair<std::string, std::vector<std::string>>> kAlone{{"board/", {"board/", "platform/base/"}}};

int layerOf(const std::string& file) {
    for (int layer = 0; layer < std::ssize(kLayers); ++layer)
        for (const std::string& folder : kLayers[layer])
            if (file.starts_with(folder))
                return layer;
    return -1;
}

bool mayInclude(const std::string& file, const std::string& other) {
    for (const auto& [folder, known] : kAlone)
        if (file.starts_with(folder))
            return std::ranges::any_of(known, [&](const std::string& part) { return other.starts_with(part); });
    return other.starts_with("board/") ? layerOf(file) >= layerOf("model/") : layerOf(other) <= layerOf(file);
}

// What each file of src/ includes of the others.
std::map<std::string, std::vector<std::string>> includes() {
    std::map<std::string, std::vector<std::string>> all;
    const auto source = projectFile("src");
    for (const auto& entry : std::filesystem::recursive_directory_iterator(source)) {
        if (!entry.is_regular_file())
            continue;
        auto& others = all[std::filesystem::relative(entry.path(), source).string()];
        std::ifstream text(entry.path());
        for (std::string line; std::getline(text, line);)
            if (constexpr std::string_view start = "#include \""; line.starts_with(start))
                others.push_back(line.substr(start.size(), line.rfind('"') - start.size()));
    }
    return all;
}

// docs/architecture.md: arrows point down only.
TEST(Arrows, PointDown) {
    for (const auto& [file, others] : includes())
        for (const std::string& other : others)
            EXPECT_TRUE(mayInclude(file, other)) << file << " includes " << other << ", which stands above it";
}

TEST(Arrows, NoHeaderComesBackToItself) {
    auto open = includes();
    std::erase_if(open, [](const auto& entry) { return !entry.first.ends_with(".h"); });
    const auto isSettled = [&](const auto& entry) {
        return std::ranges::none_of(entry.second, [&](const std::string& other) { return open.contains(other); });
    };
    while (std::erase_if(open, isSettled) > 0) {
    }
    for (const auto& [file, others] : open)
        ADD_FAILURE() << file << " includes itself by way of others, or a header that does";
}

} // namespace
} // namespace olvara
