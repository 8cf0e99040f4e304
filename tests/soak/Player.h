#pragma once

#include "tests/soak/Ledger.h"
#include "tests/soak/Phone.h"

#include <functional>
#include <optional>
#include <random>
#include <vector>

namespace olvara::soak {

// Somebody who plays and spends through the models until the phone goes out, and who looks at each start whether everything
// is still there.
class Player {
public:
    Player(Phone& phone, Ledger& ledger, unsigned seed) : phone(phone), ledger(ledger), chance(seed) {}

    void play(); // never ends by itself

private:
    // Something that the player does in one go: what has changed afterwards, and how the game is told.
    struct Deed {
        Wealth after;
        std::function<void()> act;
    };
    using Idea = std::optional<Deed> (Player::*)(const Wealth& has); // nothing where it can't be done now
    static const std::vector<Idea> kIdeas;

    std::optional<Deed> pickUpCoins(const Wealth& has);
    std::optional<Deed> pickUpDiamonds(const Wealth& has);
    std::optional<Deed> buyBoosters(const Wealth& has);
    std::optional<Deed> useHammer(const Wealth& has);
    std::optional<Deed> buyFish(const Wealth& has);
    std::optional<Deed> sellFish(const Wealth& has);
    std::optional<Deed> winLevel(const Wealth& has);
    std::optional<Deed> gatherExperience(const Wealth& has);
    std::optional<Deed> winExtraRound(const Wealth& has);

    void start();
    void compare();
    void playTurn(bool rests = false);
    void findNetwork(); // in a game that has begun without it
    void doSomething();
    void land();
    void flyIn(int amount, const char* currency); // coins on their way to their bar
    int upTo(int most) { return std::uniform_int_distribution(1, most)(chance); }

    static constexpr int kNever = -1;
    struct Flying {
        int turn;
        int amount;
        const char* currency;
    };

    Phone& phone;
    Ledger& ledger;
    std::mt19937 chance;
    int turn = 0;
    int chestsAreClosedFrom = 0; // the turn
    std::vector<Flying> flying;
    int roundIsBookedAt = kNever, giftIsClaimedAt = kNever; // turns
};

} // namespace olvara::soak
