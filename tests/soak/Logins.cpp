#include "tests/soak/Logins.h"

#include "tests/soak/Crowd.h"
#include "tests/soak/LoginWalk.h"

namespace olvara::soak {

Visits visit(int players, unsigned firstSeed, const std::filesystem::path& folder) {
    const Crowd crowd{folder, [](unsigned seed, const std::filesystem::path& own) { return LoginWalk(own, seed).run(); }};
    std::map<int, int> results = crowd.letPlay(players, firstSeed);
    const int lost = results[LoginWalk::LOST], doubled = results[LoginWalk::DOUBLED];
    return {.lost = lost, .doubled = doubled, .others = players - lost - doubled - results[LoginWalk::WELL]};
}

} // namespace olvara::soak
