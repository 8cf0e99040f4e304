#include "Game.h"

#include <cstdio>
#include <cstdlib>
#include <functional>
#include <iostream>
#include <map>
#include <stdexcept>

namespace {

using namespace olvara;

constexpr const char* kUsage = "usage: olvara --package DIR --storage DIR [--screen 1366x768] [--server ADDRESS]";

struct Options {
    ApplicationSettings application;
    GameOptions game;
};

void takeScreen(ApplicationSettings& settings, const std::string& size) {
    char end = 0;
    const int numbers = std::sscanf(size.c_str(), "%dx%d%c", &settings.width, &settings.height, &end);
    if (numbers != 2 || settings.width < 32 || settings.height < 32)
        throw std::invalid_argument("--screen takes a size such as 1366x768");
}

Options optionsFrom(int count, char** words) {
    Options options;
    const std::map<std::string, std::function<void(const std::string&)>> known{
        {"--package", [&](const std::string& folder) { options.application.package = folder; }},
        {"--storage", [&](const std::string& folder) { options.application.storage = folder; }},
        {"--screen", [&](const std::string& size) { takeScreen(options.application, size); }},
        {"--server", [&](const std::string& address) { options.game.server = address; }},
    };
    for (int i = 1; i < count; i += 2) {
        const auto option = known.find(words[i]);
        if (option == known.end() || i + 1 == count)
            throw std::invalid_argument(kUsage);
        option->second(words[i + 1]);
    }
    if (options.application.package.empty() || options.application.storage.empty())
        throw std::invalid_argument(kUsage);
    return options;
}

bool hasScreen() {
    const char* const driver = std::getenv("SDL_VIDEODRIVER"); // whoever names one knows
    return driver || std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
}

} // namespace

int main(int count, char** words) {
    try {
        Options options = optionsFrom(count, words);
        if (!hasScreen()) {
            std::cerr << "Olvara needs a screen to play on: start it from a desktop session.\n";
            return 1;
        }
        Application application(options.application);
        const Ref<Program> game = startGame(application, options.game);
        application.run();
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "olvara: " << error.what() << '\n';
        return 1;
    }
}
