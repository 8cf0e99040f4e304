#pragma once

#include "platform/value/Value.h"

#include <string>
#include <string_view>
#include <vector>

namespace olvara {

// What a player gets at once, whatever brings it. Game and server read its forms here, so that both give the same. A new kind of
// reward begins as a word in the list of kinds; the compiler then asks both how they give it.
struct Reward {
    // Coins are shown to the player as diamonds, cash as coins.
    enum class Kind { coins, cash, life, fullLives, endlessLives, booster };
    struct Part {
        Kind kind;
        int amount;               // of endless lives: seconds
        std::string booster = {}; // its name
    };
    std::vector<Part> parts; // none is empty

    static Reward ofFilm(const Value& awards);    // a placement of adverts: {coins, lives, helpers: {name: amount}}
    static Reward ofSpin(const Value& award);     // a row of the daily spin: {helper}, {cash} or {coins}
    static Reward ofGiftBox(const Value& reward); // of the extra rounds: {coins, lives: seconds, helpers: [{helper, amount}]}
    // Sold for real money, in that list of the catalogue: an amount, or {coins, cash, lives: "hour", interval, helpers}.
    static Reward ofPack(std::string_view list, const Value& award);

    int amountOf(Kind kind) const; // 0: none
};

} // namespace olvara
