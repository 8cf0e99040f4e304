#include "tests/soak/Player.h"

#include "controller/Context.h"
#include "core/Runtime.h"
#include "platform/services/StandInServices.h"

#include <algorithm>
#include <cstdio>

namespace olvara::soak {

void Player::play() {
    start();
    compare();
    if (!Context::isOnline())
        findNetwork();
    ledger.isPlaying = true;
    for (;;)
        playTurn();
}

void Player::playTurn(bool rests) {
    const int written = ledger.size();
    if (!rests && chance.oneIn(2))
        deeds.doSomething(ledger.last(), [this](const Wealth& after) { ledger.add(after); });
    deeds.passTurn();
    phone.turn(); // it begins when the turn before has been written
    ledger.keepUpTo(written);
}

// The game then looks at what the server has of the player.
void Player::findNetwork() {
    constexpr int kOffline = 30, kRest = 800; // turns
    for (int turns = 0; turns < kOffline; ++turns)
        playTurn();
    dynamic_cast<StandInServices&>(Runtime::application().services()).choose("network", "on");
    for (int turns = 0; turns < kRest; ++turns)
        playTurn(true);
    compare();
}

void Player::start() {
    while (!phone.isReady()) {
        phone.turn();
        ledger.isStuck = phone.isStuck();
    }
    phone.turn();
}

void Player::compare() {
    const Wealth wealth = wealthOnPhone();
    ++ledger.starts;
    if (ledger.isEmpty() || ledger.agrees(wealth)) {
        if (ledger.isEmpty())
            ledger.begin(wealth);
        return;
    }
    bool hasMore = false;
    for (int good = 0; good < kGoods; ++good) {
        std::fprintf(stderr, "%s: %d, but %d to %d were earned\n", kNames[good], wealth[good], ledger.lastKept()[good],
                     ledger.last()[good]);
        hasMore |= wealth[good] > std::max(ledger.lastKept()[good], ledger.last()[good]);
    }
    ++(hasMore ? ledger.doubled : ledger.lost);
    ledger.add(wealth);
    ledger.keepUpTo(ledger.size());
}

} // namespace olvara::soak
