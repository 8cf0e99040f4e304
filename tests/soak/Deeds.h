#pragma once

#include "tests/soak/Chance.h"
#include "tests/soak/Wealth.h"

#include <functional>
#include <optional>
#include <vector>

namespace olvara::soak {

// All that somebody does who plays and spends, through the models. What he wins flies for a while before it lands.
class Deeds {
public:
    explicit Deeds(unsigned seed) : chance(seed) {}

    // One thing or several in one turn, which are done whole or not at all. What the player then has is written down before.
    void doSomething(const Wealth& has, const std::function<void(const Wealth& after)>& writeDown);
    void passTurn(); // some of what flies lands
    bool isInRound() const { return giftIsClaimedAt != kNever; } // an extra one, which is a level

private:
    // Something that is done in one go: what has changed afterwards, and how the game is told.
    struct Deed {
        Wealth after;
        std::function<void()> act;
    };
    using Idea = std::optional<Deed> (Deeds::*)(const Wealth& has); // nothing where it can't be done now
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

    void flyIn(int amount, const char* currency); // coins on their way to their bar
    int upTo(int most) { return std::uniform_int_distribution(1, most)(chance); }

    static constexpr int kNever = -1;
    struct Flying {
        int turn;
        int amount;
        const char* currency;
    };

    Chance chance;
    int turn = 0;
    int chestsAreClosedFrom = 0; // the turn
    std::vector<Flying> flying;
    int roundIsBookedAt = kNever, giftIsClaimedAt = kNever; // turns
};

} // namespace olvara::soak
