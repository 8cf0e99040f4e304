#pragma once

#include "tests/soak/Deeds.h"
#include "tests/soak/Ledger.h"
#include "tests/soak/Phone.h"

namespace olvara::soak {

// Somebody who plays and spends until the phone goes out, and who looks at each start whether everything is still there.
class Player {
public:
    Player(Phone& phone, Ledger& ledger, unsigned seed) : phone(phone), ledger(ledger), chance(seed), deeds(chance.seed()) {}

    void play(); // never ends by itself

private:
    void start();
    void compare();
    void playTurn(bool rests = false);
    void findNetwork(); // in a game that has begun without it

    Phone& phone;
    Ledger& ledger;
    Chance chance;
    Deeds deeds;
};

} // namespace olvara::soak
