#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace olvara {

// The options of a program, each with what takes the word behind it: "--seed 5".
using CommandLineOptions = std::map<std::string_view, std::function<void(const std::string& word)>>;

// Throws std::invalid_argument with the program's usage for an unknown option or one without a word.
void readCommandLine(int count, char** words, const CommandLineOptions& options, const char* usage);

// Words of options. They throw std::invalid_argument with what was expected.
std::uint64_t wholeNumberFrom(const std::string& word);
struct ScreenSize {
    int width, height; // pixels
};
ScreenSize screenSizeFrom(const std::string& word); // "1366x768"

} // namespace olvara
