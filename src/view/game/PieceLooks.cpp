#include "view/game/PieceLooks.h"

#include <algorithm>

namespace olvara {

namespace {

using board::Kind;
using board::Overlay;

constexpr PieceLook kPieces[] = {
    // kind, clip, rest, hit, still, sound
    {Kind::blocker, "Board_Bottle", "idle%", "hit%", "gems/blocker", "crate"},
    {Kind::dropItem, "Board_dropItem", "idle", "", "gems/dropItem", ""},
    {Kind::cbasketsmall, "", "", "", "gems/cbasketsmallfront", "basketCollect"},
    {Kind::bull, "", "", "", "gems/bull", ""},
    {Kind::stone, "Board_stone%", "idle", "remove", "gems/stone%", "stone"},
    {Kind::mushroom, "", "", "", "gems/mushroom%", "stone"},
    {Kind::tortoise, "Board_Turtle", "idle%", "", "gems/tortoise%", "stone"},
    {Kind::tortoisenest, "Board_tortoisenest", "idle", "", "gems/tortoisenest", "stone"},
    {Kind::pig, "", "", "", "gems/moleappear", "mole_stun"},
    {Kind::mole, "Board_Mole", "appear", "disappear", "gems/mole", "wormHit"},
    {Kind::molehole, "Board_Mole", "createHole", "", "gems/molehole", ""},
    {Kind::spitter, "Board_Cannon", "shoot3", "shoot0", "gems/spitter", ""},
    {Kind::cage, "Board_Cage", "idle%", "hit%", "gems/cage%", "cageOpen"},
    {Kind::caged, "Board_CageD", "idle%", "hit%", "gems/caged%", "cage_showbird"},
    {Kind::virusGenerator, "Board_Squid", "idle", "remove", "gems/virusGenerator", "octopus", 6, 10},
    {Kind::virus, "Board_Virus", "idle", "remove", "gems/virus", "web", 6, 10},
    {Kind::movesBomb, "", "", "", "gems/movesBomb#", "movesBombRemoved"},
    {Kind::magicBall, "Board_magicBall#", "idle", "break", "gems/magicBall#", "magicBall", 0, 0},
    {Kind::voodoo, "Board_voodoo", "idle", "hit", "gems/voodoo", "voodooHit", 2, 5},
    {Kind::minionGenerator, "Board_minionGenerator", "idle", "spawn", "gems/minionGenerator", "bee_nest_disturb", 1, 3},
    {Kind::minion, "Board_minion", "idle", "hit", "gems/minion", "minionKilled", 1, 3},
    {Kind::boss, "", "", "", "gems/boss", "bossHit"},
    {Kind::cbasket, "", "", "", "gems/cbasketfront", "basketCollect"},
    {Kind::wbucket, "Board_wbucket", "idle1", "", "gems/wbucket", ""},
    {Kind::waterBucket, "Board_Milk", "jugIdle", "jugHit", "gems/waterBucket", "waterBucketBreak"},
    {Kind::toadstool, "Board_Volcano", "idle", "hit", "gems/toadstool", ""},
    {Kind::raspberry, "", "", "", "gems/raspberry", ""},
    {Kind::egg2, "Board_egg2", "idle", "remove", "gems/egg2", "eggBreak"},
    {Kind::eggShell, "Board_eggShell", "idle", "remove", "gems/eggShell", "eggBreak"},
    {Kind::rowBomb, "rowBomb#", "idle", "", "gems/rowBomb#", "", 0, 0},
    {Kind::columnBomb, "columnBomb#", "idle", "", "gems/columnBomb#", "", 0, 0},
    {Kind::wrappedBomb, "wrappedBomb#", "idle", "", "gems/wrappedBomb#", "", 0, 0},
    {Kind::crossBomb, "crossBomb#", "idle", "", "gems/crossBomb#", "", 0, 0},
    {Kind::colorBomb, "colorBomb", "idle", "", "gems/colorBomb", "", 0, 0},
    {Kind::blueberry, "Board_blueberry", "idle", "", "gems/blueberry", ""},
    {Kind::silverc, "Board_silverc", "idle", "remove", "gems/silverc", ""},
    {Kind::goldc, "", "", "", "gems/goldc", ""},
    {Kind::stump, "Board_stump", "idle", "", "gems/stump", ""},
    {Kind::gem, "", "", "", "gems/gem#", ""},
};

// What happens to most pieces is their "hit".
struct PieceMoment {
    Kind kind;
    Moment moment;
    std::string_view sequence;
};
constexpr PieceMoment kMoments[] = {
    {Kind::tortoise, Moment::recovers, "hit1"},
    {Kind::tortoise, Moment::goes, "hit2"},
    {Kind::caged, Moment::recovers, "recover%"},
    {Kind::mole, Moment::appears, "createHole"},
    {Kind::mole, Moment::recovers, "appear"},
    {Kind::molehole, Moment::recovers, "disappear"},
    {Kind::virus, Moment::appears, "appear"},
    {Kind::blueberry, Moment::appears, "appear"},
    {Kind::silverc, Moment::appears, "create"},
    {Kind::voodoo, Moment::moves, "move"},
    {Kind::voodoo, Moment::goes, "die"},
    {Kind::minion, Moment::moves, "movement"},
    {Kind::minion, Moment::acts, "eating"},
    {Kind::minionGenerator, Moment::acts, "spawn"},
    {Kind::tortoisenest, Moment::acts, "spawn"},
    {Kind::toadstool, Moment::acts, "hit"},
    {Kind::spitter, Moment::acts, "shoot0"},
    {Kind::wbucket, Moment::acts, "grow3"},
};

constexpr OverlayLook kOverlays[] = {
    {Overlay::none, "", "", ""},
    {Overlay::locked, "Board_Locked", "gems/locked", "lock"},
    {Overlay::doubleLocked, "Board_DoubleLocked", "gems/doubleLocked", "doubleLock"},
    {Overlay::iced, "Board_Ice", "gems/iced", "ice"},
    {Overlay::sack, "Board_SackState", "", "sack"},
    {Overlay::spit, "", "effects/cannonProjectileLand", "net_break"},
    {Overlay::snowball, "Board_Ice", "gems/iced", "ice"},
};

} // namespace

const PieceLook& lookOf(board::Kind kind) { return *std::ranges::find(kPieces, kind, &PieceLook::kind); }
const OverlayLook& lookOf(board::Overlay overlay) { return *std::ranges::find(kOverlays, overlay, &OverlayLook::overlay); }

std::string_view sequenceOf(board::Kind kind, Moment moment) {
    const auto found =
        std::ranges::find_if(kMoments, [&](const PieceMoment& one) { return one.kind == kind && one.moment == moment; });
    if (found != std::end(kMoments))
        return found->sequence;
    return moment == Moment::wears || moment == Moment::goes ? lookOf(kind).hit : std::string_view();
}

std::string fillIn(std::string_view pattern, const board::Look& look) {
    std::string text;
    for (const char letter : pattern)
        if (letter == '#')
            text += std::to_string(look.colour);
        else if (letter == '%')
            text += std::to_string(look.stage);
        else
            text += letter;
    return text;
}

} // namespace olvara
