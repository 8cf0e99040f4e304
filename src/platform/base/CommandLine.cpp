#include "platform/base/CommandLine.h"

#include <charconv>
#include <cstdio>
#include <stdexcept>

namespace olvara {

namespace {
constexpr int kSmallestSide = 32; // pixels of a screen
}

void readCommandLine(int count, char** words, const CommandLineOptions& options, const char* usage) {
    for (int i = 1; i < count; i += 2) {
        const auto option = options.find(words[i]);
        if (option == options.end() || i + 1 == count)
            throw std::invalid_argument(usage);
        option->second(words[i + 1]);
    }
}

std::uint64_t wholeNumberFrom(const std::string& word) {
    std::uint64_t number = 0;
    const char* const end = word.data() + word.size();
    const auto [read, error] = std::from_chars(word.data(), end, number);
    if (error != std::errc() || read != end)
        throw std::invalid_argument("\"" + word + "\" is no whole number");
    return number;
}

ScreenSize screenSizeFrom(const std::string& word) {
    ScreenSize size{};
    char more = 0;
    const int numbers = std::sscanf(word.c_str(), "%dx%d%c", &size.width, &size.height, &more);
    if (numbers != 2 || size.width < kSmallestSide || size.height < kSmallestSide)
        throw std::invalid_argument("\"" + word + "\" is no size of a screen, such as 1366x768");
    return size;
}

} // namespace olvara
