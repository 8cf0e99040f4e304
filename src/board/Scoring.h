#pragma once

#include <array>
#include <cstdint>
#include <string_view>
#include <vector>

namespace olvara::board {

// Everything on a board that can earn points or bring a task nearer.
enum class Scored : std::uint8_t {
    destroyGem,
    match3,
    match4,
    matchT,
    matchSQ,
    match5,
    stripedBombVictim,
    wrappedBombVictim,
    colorBombVictim,
    wrappedStripedBombVictim,
    unlockGem,
    removeIce,
    removeVirus,
    spreadVirus,
    removeBlocker,
    removeCBasket,
    breakStone,
    removeMovesBombs,
    breakMagicBall,
    killBoss,
    removeTortoise,
    removeCage,
    stunPig,
    removeMole,
    removeLadybug,
    killMinion,
    killVDoll,
    removeJelly,
    createJelly,
    removeFish,
    removeToadstool,
    removeRaspberry,
    removeEgg,
    removeEggShell,
    removeDropItem
};
constexpr int kScored = static_cast<int>(Scored::removeDropItem) + 1;

std::string_view nameOf(Scored what); // in the game data: "match3"

constexpr bool isBlastVictim(Scored what) {
    return what == Scored::stripedBombVictim || what == Scored::wrappedBombVictim || what == Scored::colorBombVictim;
}
constexpr bool isMatch(Scored what) { return what >= Scored::match3 && what <= Scored::match5; }

// Points by the game data, and what the blasts of a won level's end pay.
struct ScoringPlan {
    std::array<double, kScored> points{};
    std::vector<double> multipliers; // by cascade; the first entry is for none
    int areaBombCoins = 0, rowColumnBombCoins = 0, crossBombCoins = 0, colorBombCoins = 0;

    int pointsFor(Scored what, int cascade) const;
};

} // namespace olvara::board
