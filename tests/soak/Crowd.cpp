#include "tests/soak/Crowd.h"

#include "platform/base/Log.h"

#include <cstdio>
#include <deque>
#include <exception>
#include <fstream>
#include <sched.h>
#include <stdlib.h>
#include <string>
#include <sys/wait.h>
#include <unistd.h>

namespace olvara::soak {

namespace {

// That this program may use.
std::size_t cores() {
    cpu_set_t set;
    return sched_getaffinity(0, sizeof set, &set) == 0 ? static_cast<std::size_t>(CPU_COUNT(&set)) : 1;
}

int resultOf(const Crowd& crowd, unsigned seed, const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder);
    setenv("TMPDIR", folder.c_str(), true);
    if (!std::freopen((folder / "log.txt").c_str(), "w", stderr)) // the server says much
        return Crowd::kCrash;
    std::setbuf(stderr, nullptr); // a crash keeps its last words
    sendLogTo([](std::string_view) {});
    try {
        return crowd.play(seed, folder);
    } catch (const std::exception& error) {
        std::ofstream(folder / Crowd::kSteps, std::ios::app) << error.what() << "\n";
        return Crowd::kCrash;
    }
}

void tellLastSteps(const std::filesystem::path& file) {
    constexpr std::size_t kMost = 50;
    std::deque<std::string> last;
    std::ifstream steps(file);
    for (std::string line; std::getline(steps, line);) {
        last.push_back(line);
        if (last.size() > kMost)
            last.pop_front();
    }
    for (const std::string& line : last)
        std::fprintf(stderr, "%s\n", line.c_str());
}

} // namespace

std::map<int, int> Crowd::letPlay(int players, unsigned firstSeed) const {
    std::map<pid_t, unsigned> seeds; // of those who play
    std::map<int, int> results;
    const auto folderOf = [this](unsigned seed) { return folder / std::to_string(seed); };
    const auto awaitOne = [&] {
        int status = 0;
        const unsigned seed = seeds.extract(wait(&status)).mapped();
        const int result = WIFEXITED(status) ? WEXITSTATUS(status) : kCrash;
        ++results[result];
        if (result == kWell) {
            if (!getenv("KEEP"))
                std::filesystem::remove_all(folderOf(seed));
            return;
        }
        std::fprintf(stderr, "seed %u%s\n", seed, result == kCrash ? " crashed" : "");
        tellLastSteps(folderOf(seed) / kSteps);
    };
    for (int player = 0; player < players; ++player) {
        if (seeds.size() >= cores())
            awaitOne();
        const unsigned seed = firstSeed + static_cast<unsigned>(player);
        const pid_t process = fork();
        if (process == 0)
            _exit(resultOf(*this, seed, folderOf(seed)));
        seeds[process] = seed;
    }
    while (!seeds.empty())
        awaitOne();
    return results;
}

} // namespace olvara::soak
