#pragma once

#include "tests/soak/Chance.h"
#include "tests/soak/Phone.h"
#include "tests/soak/Till.h"

#include <functional>
#include <vector>

namespace olvara::soak {

// Somebody who spends real money, watches films, spins and plays extra rounds, as fast as the store and the server answer, or don't.
class Buyer {
public:
    Buyer(Phone& phone, Till& till, unsigned seed);

    void start();
    void showPurse(); // once everything that was paid for should be there
    void findNetwork(); // in a game that has begun without it
    void buy();       // never ends by itself

    void passTurn(); // what was written down before the last one is then sure
    void buyProduct();
    void spin();
    void watchFilm();
    bool isAtMachine() const { return isSpinning; } // which can't be left meanwhile

private:
    void note(const Value& purchase); // the player has paid
    void settle(int quietTurns = 180);

    void buyPackage();
    void playRound();
    void leaveMachine();

    Phone& phone;
    Till& till;
    Chance chance;
    int firstUnsure, ofLastTurn; // slips
    bool isSpinning = false, hasFoundNetwork = false;
};

} // namespace olvara::soak
