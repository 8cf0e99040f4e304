#include "board/Kinds.h"

#include "board/obstacles/Obstacles.h"

namespace olvara::board {

namespace {

constexpr auto never = Swaps::never;
constexpr auto free = Swaps::uncovered;
constexpr auto stays = Falls::never;
constexpr auto falls = Falls::unlessHeld;

} // namespace

constexpr std::array<KindRow, kKinds> kKindTable{
    // kind, types, lowest stage, codes, first placed, colour, swaps, falls, shuffles, explodes, going, hit, smash
    KindRow{Kind::blocker, "blocker doubleBlocker", 1, "=~", 1, 0, free, Falls::always, false, false, kGoing, hitCrate, smashCrate},
    KindRow{Kind::dropItem, "dropItem", 1, "q", 1, 0, free, Falls::always, false, false, 0, hitDropItem, smashDropItem},
    KindRow{Kind::cbasketsmall, "cbasketsmall", 1, "k", 1, 0, never, stays, false, false, kGoing, hitBasket, smashBasket},
    KindRow{Kind::bull, "bull", 1, "U", 1, 0, never, stays, false, false, 0, hitNothing, smashPlain},
    KindRow{Kind::stone, "stone1 stone2 stone3 stone4 stone5", 1, "sS$@#", 1, 0, never, stays, false, false, kStoneGoing, hitStone,
            smashStone},
    KindRow{Kind::mushroom, "mushroom0 mushroom1 mushroom2 mushroom3", 0, "m", 3, 0, never, stays, false, false, kGoing,
            hitMushroom, smashPlain},
    KindRow{Kind::tortoise, "tortoise1 tortoise2", 1, "T", 2, 0, Swaps::always, Falls::always, false, false, kGoing, hitTortoise,
            smashTortoise},
    KindRow{Kind::tortoisenest, "tortoisenest", 1, "n", 1, 0, never, stays, false, false, kGoing, hitTortoiseNest,
            smashTortoiseNest},
    KindRow{Kind::pig, "pig pigstun", 1, "P", 1, 0, never, stays, false, false, 0, hitPig, smashPlain},
    KindRow{Kind::mole, "mole", 1, "M", 1, 0, never, stays, false, false, 0, hitMole, smashMole},
    KindRow{Kind::molehole, "molehole", 1, "", 1, 0, never, stays, false, false, 0, hitMole, smashMole},
    KindRow{Kind::spitter, "spitter1 spitter2 spitter3 spitter4 spitter5 spitter6 spitter7 spitter8", 1, "t", 1, 0, never, stays,
            false, false, 0, hitNothing, smashPlain},
    KindRow{Kind::cage, "cage1 cage2 cage3", 1, "V", 3, 0, never, stays, false, false, kGoing, hitCage, smashCage},
    KindRow{Kind::caged, "caged1 caged2 caged3", 1, "v", 3, 0, never, stays, false, false, kGoing, hitCage, smashCage},
    KindRow{Kind::virusGenerator, "virusGenerator", 1, "C", 1, 0, never, stays, false, false, kWebGoing, hitNothing, smashWeb},
    KindRow{Kind::virus, "virus", 1, "c", 1, 0, never, stays, false, false, kWebGoing, hitWeb, smashWeb},
    KindRow{Kind::movesBomb, "movesBomb", 1, "B", 1, kItsOwn, free, falls, false, false, kGoing, hitTurnBomb, smashTurnBomb},
    KindRow{Kind::magicBall, "magicBall", 1, "?", 1, kItsOwn, free, falls, true, false, kMagicBallGoing, hitMagicBall,
            breakMagicBall},
    KindRow{Kind::voodoo, "voodoo", 1, "L", 1, 0, never, stays, false, false, kDollGoing, hitDoll, smashPlain},
    KindRow{Kind::minionGenerator, "minionGenerator", 1, "I", 1, 0, never, stays, false, false, kGoing, hitMinionNest, smashPlain},
    KindRow{Kind::minion, "minion", 1, "i", 1, 0, never, stays, false, false, kMinionGoing, hitMinion, smashPlain},
    KindRow{Kind::boss, "boss", 1, "A", 1, 0, never, stays, false, false, kGoing, hitNothing, smashPlain},
    KindRow{Kind::cbasket, "cbasket", 1, "K", 1, 0, never, stays, false, false, kGoing, hitBasket, smashBasket},
    KindRow{Kind::wbucket, "wbucket", 1, "W", 1, 0, never, stays, false, false, kGoing, hitBucket, smashBucket},
    KindRow{Kind::waterBucket, "waterBucket", 1, "E", 1, kWaterJugColour, free, Falls::always, false, false, kJugBreaking, hitJug,
            hitJugWithHammer},
    KindRow{Kind::toadstool, "toadstool", 1, "f", 1, 0, never, stays, false, false, kGoing, hitToadstool, smashToadstool},
    KindRow{Kind::raspberry, "raspberry", 1, "r", 1, kRaspberryColour, free, falls, true, false, kGoing, hitRaspberry,
            smashRaspberry},
    KindRow{Kind::egg2, "egg2", 1, "h", 1, kEggColour, free, falls, false, false, kShellGoing, hitEgg, smashEgg},
    KindRow{Kind::eggShell, "eggShell", 1, "H", 1, 0, free, falls, false, false, kShellGoing, hitEggShell, smashEgg},
    KindRow{Kind::rowBomb, "rowBomb", 1, "_", 1, kItsOwn, free, falls, true, true, kGoing, hitPlain, smashPlain},
    KindRow{Kind::columnBomb, "columnBomb", 1, "|", 1, kItsOwn, free, falls, true, true, kGoing, hitPlain, smashPlain},
    KindRow{Kind::wrappedBomb, "wrappedBomb", 1, "+", 1, kItsOwn, free, falls, true, true, kGoing, hitPlain, smashPlain},
    KindRow{Kind::crossBomb, "crossBomb", 1, "x", 1, kItsOwn, free, falls, true, true, kGoing, hitPlain, smashPlain},
    KindRow{Kind::colorBomb, "colorBomb", 1, "%", 1, 0, free, falls, true, true, kGoing, hitNothing, smashPlain},
    KindRow{Kind::blueberry, "blueberry", 1, "b", 1, kBlueberryColour, free, falls, false, false, kCollectedAtOnce, hitPlain,
            smashPlain},
    KindRow{Kind::silverc, "silverc", 1, "g", 1, kSilverCoinColour, free, falls, false, false, kGoing, hitPlain, smashPlain},
    KindRow{Kind::goldc, "goldc", 1, "G", 1, kGoldCoinColour, free, falls, false, false, kGoing, hitPlain, smashPlain},
    KindRow{Kind::stump, "stump", 1, "w", 1, kStumpColour, free, falls, false, false, 0, hitStump, smashPlain},
    KindRow{Kind::gem, "gem", 1, "o", 1, kItsOwn, free, falls, true, false, kGoing, hitPlain, smashPlain},
};

static_assert([] {
    for (std::size_t i = 0; i < kKindTable.size(); ++i)
        if (kKindTable[i].kind != static_cast<Kind>(i))
            return false;
    return true;
}());

std::string_view typeOf(Kind kind, int stage) {
    const KindRow& row = rowOf(kind);
    std::string_view rest = row.types;
    for (int passed = row.lowestStage; passed < stage && rest.find(' ') != std::string_view::npos; ++passed)
        rest.remove_prefix(rest.find(' ') + 1);
    return rest.substr(0, rest.find(' '));
}

} // namespace olvara::board
