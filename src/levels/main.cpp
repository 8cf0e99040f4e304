#include "controller/Context.h"
#include "levels/Trial.h"
#include "model/GameModel.h"
#include "model/LevelTasks.h"
#include "model/LevelsModel.h"
#include "model/PlanOfLevel.h"
#include "model/RigState.h"
#include "platform/base/CommandLine.h"
#include "platform/value/Json.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>
#include <stdexcept>
#include <thread>

namespace {

using namespace olvara;

constexpr const char* kUsage = "usage: ./levels [NUMBER…] [--attempts N] [--threads N] [--aid off|regular|easy] [--content DIR]";

struct Options {
    std::vector<int> levels; // none: all
    int attempts = 1000;
    int threads = static_cast<int>(std::max(1u, std::thread::hardware_concurrency()));
    board::RigMode aid = board::RigMode::disabled;
    std::filesystem::path content = "build/content";
};

board::RigMode aidNamed(const std::string& name) {
    if (name == "off")
        return board::RigMode::disabled;
    if (name == "regular")
        return board::RigMode::regular;
    if (name == "easy")
        return board::RigMode::easy;
    throw std::invalid_argument(kUsage);
}

Options optionsFrom(int count, char** words) {
    Options options;
    int first = 1;
    for (; first < count && !std::string_view(words[first]).starts_with("--"); ++first)
        options.levels.push_back(static_cast<int>(wholeNumberFrom(words[first])));
    const auto number = [](int& place) {
        return [&place](const std::string& word) { place = std::max(1, static_cast<int>(wholeNumberFrom(word))); };
    };
    readCommandLine(count - first + 1, words + first - 1,
                    {{"--attempts", number(options.attempts)},
                     {"--threads", number(options.threads)},
                     {"--aid", [&](const std::string& word) { options.aid = aidNamed(word); }},
                     {"--content", [&](const std::string& word) { options.content = word; }}},
                    kUsage);
    return options;
}

Value gameDataIn(const std::filesystem::path& content) {
    const std::filesystem::path path = content / "remote/assets/mobileData.json";
    std::ifstream file(path);
    if (!file)
        throw std::runtime_error("there is no " + path.string() + "; content/build.py makes it");
    std::stringstream text;
    text << file.rdbuf();
    return decodeJson(text.str());
}

struct Level {
    board::BoardPlan plan;
    TrialResult careless, careful, restless;

    int hung() const { return careless.hung + careful.hung + restless.hung; }
};

std::vector<Level> levelsOf(const Value& gameData, const std::vector<int>& wanted) {
    Context::registerConfig(gameData["CONFIG"]);
    GameModel::SCORING = gameData["SCORING"];
    RigState::loadRequiredMoves(gameData["REQUIRED_MOVES"]);
    const auto catalogue = make<LevelsModel>();
    catalogue->loadLevels(gameData["LEVELS"]);
    std::vector<Level> levels;
    for (const Ref<LevelVO>& level : catalogue->levels())
        if (level && (wanted.empty() || std::ranges::count(wanted, level->number) > 0))
            levels.push_back({planOf(*level, LevelTasks::freshTasksOf(*level)), {}, {}, {}});
    return levels;
}

// Each thread takes the next level that nobody plays yet.
void playAll(std::vector<Level>& levels, const Options& options) {
    std::atomic<std::size_t> next = 0;
    const auto play = [&] {
        for (std::size_t i = next++; i < levels.size(); i = next++) {
            Level& level = levels[i];
            const board::Start start{.moves = level.plan.moves.empty() ? 0 : level.plan.moves.front(), .mode = options.aid};
            level.careless = tryOut(level.plan, start, PlayerKind::careless, options.attempts);
            level.careful = tryOut(level.plan, start, PlayerKind::careful, options.attempts);
            level.restless = tryOut(level.plan, start, PlayerKind::restless, options.attempts);
        }
    };
    std::vector<std::jthread> threads;
    for (int i = 0; i < options.threads; ++i)
        threads.emplace_back(play);
}

std::string missedGoals(const TrialResult& result) {
    std::string text;
    for (const auto& [goal, times] : result.missed)
        text += (text.empty() ? "" : ", ") + goal + " " + std::to_string(times);
    return text;
}

void print(const std::vector<Level>& levels) {
    std::printf("level\tmoves\tcareless\tcareful\tleft\tpoints\tstuck\thung\tgoals missed by the careful player\n");
    for (const Level& level : levels) {
        const auto& [plan, careless, careful, restless] = level;
        std::printf("%d\t%d\t%.0f\t%.0f\t%.1f\t%.0f\t%d\t%d\t%s\n", plan.level, plan.moves.empty() ? 0 : plan.moves.front(),
                    careless.shareWon(), careful.shareWon(), careful.averageMovesLeft(), careful.averageScore(),
                    careless.stuck + careful.stuck, level.hung(), missedGoals(careful).c_str());
    }
}

} // namespace

// Plays the levels of the built content without a screen and prints how often a careless and a careful player win.
int main(int count, char** words) {
    try {
        const Options options = optionsFrom(count, words);
        std::vector<Level> levels = levelsOf(gameDataIn(options.content), options.levels);
        const auto begun = std::chrono::steady_clock::now();
        playAll(levels, options);
        const std::chrono::duration<double> took = std::chrono::steady_clock::now() - begun;
        print(levels);
        const double attempts = 3.0 * options.attempts * static_cast<double>(levels.size());
        const int busy = std::min(options.threads, static_cast<int>(levels.size()));
        std::printf("%zu levels, %.0f attempts a minute on one core\n", levels.size(),
                    busy > 0 ? attempts / took.count() * 60 / busy : 0);
        const bool anyHung = std::ranges::any_of(levels, [](const Level& level) { return level.hung() > 0; });
        return anyHung ? 1 : 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 2;
    }
}
