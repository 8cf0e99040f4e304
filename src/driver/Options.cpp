#include "driver/Options.h"

#include <cstdio>
#include <functional>
#include <map>
#include <stdexcept>

namespace olvara {

namespace {

constexpr const char* kUsage = "usage: ./drive [--screen 1366x768] [--locale en] [--seed N] [--data DIR] [--server ADDRESS]"
                               " [--content DIR] [--program game|sampler]";

void takeScreen(Options& options, const std::string& value) {
    char end = 0;
    if (std::sscanf(value.c_str(), "%dx%d%c", &options.width, &options.height, &end) != 2 || options.width < 32 || options.height < 32)
        throw std::invalid_argument("--screen takes a size such as 1366x768");
}

const std::map<std::string, std::function<void(Options&, const std::string&)>> kOptions{
    {"--screen", takeScreen},
    {"--locale", [](Options& options, const std::string& value) { options.locale = value; }},
    {"--seed", [](Options& options, const std::string& value) { options.seed = std::stoull(value); }},
    {"--data", [](Options& options, const std::string& value) { options.data = value; }},
    {"--server", [](Options& options, const std::string& value) { options.server = value; }},
    {"--content", [](Options& options, const std::string& value) { options.content = value; }},
    {"--program", [](Options& options, const std::string& value) { options.program = value; }},
};

} // namespace

Options Options::from(int count, char** words) {
    Options options;
    for (int i = 1; i < count; ++i) {
        const std::string name = words[i];
        if (name == "--inside") {
            options.inside = true;
            continue;
        }
        const auto option = kOptions.find(name);
        if (option == kOptions.end() || i + 1 == count)
            throw std::invalid_argument(kUsage);
        option->second(options, words[++i]);
    }
    return options;
}

std::vector<std::string> Options::words() const {
    std::vector<std::string> all{"--screen", std::to_string(width) + "x" + std::to_string(height), "--seed", std::to_string(seed),
                                 "--data",   data.string(), "--server", server, "--content", content.string(), "--program", program};
    if (!locale.empty())
        all.insert(all.end(), {"--locale", locale});
    return all;
}

} // namespace olvara
