#include "model/RigState.h"

#include "controller/Context.h"
#include "core/utils/MathUtil.h"
#include "model/UserModel.h"

#include <algorithm>
#include <cmath>

namespace olvara {

namespace {

constexpr double kSecondsAnHour = 3600, kSecondsAMinute = 60;

std::vector<Value> segments;

// Two numbers that hold another, both included. Without them nothing fits.
bool holds(const Value& range, double number) { return range.size() == 2 && range[0].toReal() <= number && number <= range[1].toReal(); }

// What the player's record says of one level.
struct History {
    int fails = 0, closeFails = 0, failsInThisRun = 0;
    double sinceFirst = 0, sinceLast = 0; // seconds

    double closeRatio() const { return fails > 0 ? std::floor(100.0 * closeFails / fails) / 100 : 0; }
};

History historyOf(const UserVO& player, int level) {
    const double now = player.currentTime;
    const double first = player.levelFirstAttempts.get(level), last = player.levelLastAttempts.get(level);
    return {player.levelFails.get(level), player.closeAttempts.get(level), player.levelSessionAttempts.get(level), now - first,
            now - (last == 0 ? first : last)};
}

bool deservesEasyMode(const Value& easy, const History& history) {
    const bool hasRested = history.sinceLast >= easy["hoursAfterLastAttempt"].toReal() * kSecondsAnHour;
    if (hasRested && history.closeFails >= easy["closeAttempts"].toWhole())
        return true;
    if (history.sinceFirst >= easy["hoursAfterFirstAttempt"].toReal() * kSecondsAnHour && hasRested &&
        history.fails >= easy["failedAttempts2"].toWhole())
        return true;
    return history.fails >= easy["failedAttempts"].toWhole();
}

board::RigMode modeForPassedLevel() {
    std::vector<board::RigMode> pool;
    for (const auto& [name, mode] :
         {std::pair(RigState::DISABLED, board::RigMode::disabled), std::pair(RigState::REGULAR, board::RigMode::regular),
          std::pair(RigState::EASY, board::RigMode::easy)}) {
        const double chance = RigState::probabilityforPassedLevel[name].realOr(0);
        pool.insert(pool.end(), static_cast<std::size_t>(std::clamp(chance * 100, 0.0, 100.0)), mode);
    }
    if (pool.empty())
        return MathUtil::flipCoin() ? board::RigMode::regular : board::RigMode::disabled;
    return pool[static_cast<std::size_t>(MathUtil::randomInt(0, static_cast<int>(pool.size()) - 1))];
}

board::RigMode modeBySegment(const Value& segment, UserVO& player, int level, const History& history) {
    std::string remembered = player.levelRigMode.get(level);
    if (remembered != RigState::EASY) {
        remembered = deservesEasyMode(segment["easyMode"], history) ? RigState::EASY : RigState::REGULAR;
        player.levelRigMode.set(level, remembered);
    }
    if (remembered == RigState::EASY) {
        for (const Value& row : segment["easyMode"]["attempts"].items())
            if (holds(row["range"], history.failsInThisRun + 1))
                return MathUtil::flipCoin(row["easyModeChance"].toReal()) ? board::RigMode::easy : board::RigMode::regular;
        return board::RigMode::disabled;
    }
    for (const Value& row : segment["attempts"].items())
        if (holds(row["range"], history.fails + 1) && holds(row["closeChance"], history.closeRatio()))
            return MathUtil::flipCoin(row["rigChance"].toReal()) ? board::RigMode::regular : board::RigMode::disabled;
    return board::RigMode::disabled;
}

std::string statsOf(const History& history, const std::string& mode, const std::string& remembered) {
    const auto minutes = [](double seconds) { return Value(std::trunc(seconds / kSecondsAMinute)).toText(); };
    return "1.Failed Attempts: " + std::to_string(history.fails) + "\n2.Close Attempts: " + std::to_string(history.closeFails) +
           "\n3.Time since First Attempt: " + minutes(history.sinceFirst) +
           "min\n4.Time since Last Attempt: " + minutes(history.sinceLast) +
           "min\n5.Session Attempts: " + std::to_string(history.failsInThisRun + 1) + "\n6.Rig mode: " + mode + " [" +
           (remembered.empty() ? "null" : remembered) + "]";
}

} // namespace

void RigState::loadRequiredMoves(const Value& prices) {
    requiredMoves.clear();
    for (const auto& [thing, price] : prices.entries())
        requiredMoves[thing] = price.realOr(0);
}

void RigState::parseSegments(const Value& data) {
    if (!data.isNothing())
        segments = data.items();
}

// With two colours every attempt has the regular help: the board could hardly be played otherwise.
board::RigMode RigState::chooseMode(const LevelVO& level) {
    const Ref<UserVO>& player = Context::userModel().user();
    const History history = player ? historyOf(*player, level.number) : History();
    const auto segment = std::ranges::find_if(segments, [&](const Value& one) { return holds(one["levelsRange"], level.number); });
    const bool isChosen = player && level.rigEnabled != 0 && segment != segments.end();

    board::RigMode mode = board::RigMode::disabled;
    if (isChosen)
        mode = player->levelStars.get(level.number) > 0 ? modeForPassedLevel() : modeBySegment(*segment, *player, level.number, history);
    if (level.activeColors == 2)
        mode = board::RigMode::regular;
    rigMode = mode == board::RigMode::easy ? EASY : mode == board::RigMode::regular ? REGULAR : DISABLED;
    if (isChosen)
        rigModeStats = statsOf(history, rigMode, player->levelRigMode.get(level.number));
    if (player && player->levelRigMode.get(level.number) != EASY)
        player->levelLastAttempts.set(level.number, player->currentTime);
    return mode;
}

} // namespace olvara
