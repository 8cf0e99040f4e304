#pragma once

#include "tests/soak/Chance.h"
#include "tests/soak/Hand.h"

namespace olvara::soak {

// What a player doesn't choose: the device he plays on, what he begins with and is offered, and whatever goes wrong with phone, store,
// network and server.
class Fate {
public:
    Fate(WholeGame& game, Hand& hand, Chance& chance) : game(game), hand(hand), chance(chance) {}

    void prepare(unsigned seed); // before the first start; seeds in a row get all devices
    void strike();
    void makeAllWell();

private:
    WholeGame& game;
    Hand& hand;
    Chance& chance;
    bool isWell = true;
};

} // namespace olvara::soak
