#include "server/ExtraRounds.h"

namespace olvara::server {

namespace {
constexpr double kLoopTimePerLevel = 6 * 3600; // seconds to finish a set once new levels are out
}

Value startLoop(Desk& desk, const Value& arguments) {
    Player& player = *desk.player;
    player.loopSeed = arguments[0].toWhole();
    player.loopPosition = 1;
    player.loopRounds.clear();
    player.loopSetCounted = false;
    player.loopActive = true;
    player.loopExpires = 0;
    return true;
}

Value winLoopRound(Desk& desk, const Value& arguments) {
    Player& player = *desk.player;
    const int position = arguments[0].toWhole();
    const bool isSetComplete = arguments[2].toFlag();
    LoopRound& round = player.loopRounds[position];
    if (round.won)
        return true; // reported before
    round.won = true;
    desk.receive(Reward::ofGiftBox(arguments[1]));
    add(player.cash, desk.office.gameData.loopWinReward(player.loopCompletedSets + 1));
    player.loopPosition = position + 1;
    player.loopActive = !isSetComplete; // the next start draws the next set
    if (isSetComplete && !player.loopSetCounted) {
        player.loopSetCounted = true;
        ++player.loopCompletedSets;
    }
    return true;
}

Value loseLoopRound(Desk& desk, const Value& arguments) {
    LoopRound& round = desk.player->loopRounds[arguments[0].toWhole()];
    ++round.fails;
    round.closeAttempts += arguments[1].toFlag() ? 1 : 0;
    desk.player->loopActive = true;
    return true;
}

Value limitLoop(Desk& desk, const Value& arguments) {
    desk.player->loopExpires = desk.now + arguments[0].toWhole() * kLoopTimePerLevel;
    return plainNumber(desk.player->loopExpires);
}

Value unlimitLoop(Desk& desk, const Value&) {
    desk.player->loopExpires = 0;
    return true;
}

Value setLoopActive(Desk& desk, const Value& arguments) {
    desk.player->loopActive = arguments[0].toFlag();
    if (!desk.player->loopActive)
        desk.player->loopExpires = 0;
    return true;
}

} // namespace olvara::server
