#include "tests/soak/Logins.h"

#include "platform/base/Log.h"
#include "tests/soak/LoginWalk.h"

#include <algorithm>
#include <cstdio>
#include <deque>
#include <exception>
#include <fstream>
#include <map>
#include <string>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace olvara::soak {

namespace {

constexpr int kCrash = 100; // beside the walk's results

int walk(unsigned seed, const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder);
    if (!std::freopen((folder / "log.txt").c_str(), "w", stderr)) // the server says much
        return kCrash;
    sendLogTo([](std::string_view) {});
    try {
        return LoginWalk(folder, seed).run();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return kCrash;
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

// Players side by side, each in a process of his own.
class Crowd {
public:
    explicit Crowd(const std::filesystem::path& folder) : folder(folder) {}

    void add(unsigned seed) {
        if (seeds.size() >= std::max(1u, std::thread::hardware_concurrency()))
            awaitOne();
        const pid_t process = fork();
        if (process == 0)
            _exit(walk(seed, folderOf(seed)));
        seeds[process] = seed;
    }

    Visits outcome() {
        while (!seeds.empty())
            awaitOne();
        return visits;
    }

private:
    std::filesystem::path folderOf(unsigned seed) const { return folder / std::to_string(seed); }

    void awaitOne() {
        int status = 0;
        const unsigned seed = seeds.extract(wait(&status)).mapped();
        const int result = WIFEXITED(status) ? WEXITSTATUS(status) : kCrash;
        if (result == LoginWalk::WELL) {
            std::filesystem::remove_all(folderOf(seed));
            return;
        }
        ++(result == LoginWalk::LOST ? visits.lost : result == LoginWalk::DOUBLED ? visits.doubled : visits.others);
        std::fprintf(stderr, "seed %u%s\n", seed, result == kCrash ? " crashed" : "");
        tellLastSteps(folderOf(seed) / LoginWalk::kSteps);
    }

    const std::filesystem::path folder;
    std::map<pid_t, unsigned> seeds; // of those who walk
    Visits visits;
};

} // namespace

Visits visit(int players, unsigned firstSeed, const std::filesystem::path& folder) {
    Crowd crowd(folder);
    for (int player = 0; player < players; ++player)
        crowd.add(firstSeed + static_cast<unsigned>(player));
    return crowd.outcome();
}

} // namespace olvara::soak
