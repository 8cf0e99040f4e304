#include "board/Tasks.h"

#include <algorithm>
#include <array>

namespace olvara::board {

namespace {

constexpr Steps kShortPause = steps(3'000'000);
constexpr Steps kLongPause = steps(4'000'000);
constexpr Steps kWithoutCreature = steps(850'000);

constexpr int kAny = -1;    // colour counts
constexpr int kTarget = -2; // only the task's own colour does

struct TaskRow {
    TaskKind kind;
    std::string_view name;
    Scored counts;
    int colour;            // that counts, or one of the above
    std::string_view type; // of the cover that counts; empty: any
    Steps flight;
    Steps pause;
};
constexpr std::array<TaskRow, kTaskKinds> kTasks{
    TaskRow{TaskKind::collectItems, "collectItems", Scored::destroyGem, kTarget, "", 0, kShortPause},
    TaskRow{TaskKind::collectAllItems, "collectAllItems", Scored::destroyGem, kAny, "", kWithoutCreature, kShortPause},
    TaskRow{TaskKind::collectBlueberries, "collectBlueberries", Scored::destroyGem, kBlueberryColour, "", steps(810'000), kShortPause},
    TaskRow{TaskKind::collectCoins, "collectCoins", Scored::destroyGem, kSilverCoinColour, "", steps(1'100'000), kLongPause},
    TaskRow{TaskKind::collectCrates, "collectCrates", Scored::removeBlocker, kAny, "", steps(1'150'000), kLongPause},
    TaskRow{TaskKind::collectCBaskets, "collectCBaskets", Scored::removeCBasket, kAny, "", kWithoutCreature, kShortPause},
    TaskRow{TaskKind::collectMoles, "collectMoles", Scored::removeMole, kAny, "", kWithoutCreature, kShortPause},
    TaskRow{TaskKind::collectTortoise, "collectTortoise", Scored::removeTortoise, kAny, "", steps(801'000), kShortPause},
    TaskRow{TaskKind::collectCages, "collectCages", Scored::removeCage, kAny, "", steps(900'000), kShortPause},
    TaskRow{TaskKind::collectLadybugs, "collectLadybugs", Scored::removeLadybug, kAny, "", steps(1'080'000), kShortPause},
    TaskRow{TaskKind::collectSpiderwebs, "collectSpiderwebs", Scored::removeVirus, kAny, "", steps(1'000'000), kShortPause},
    TaskRow{TaskKind::collectStones, "collectStones", Scored::breakStone, kAny, "", kWithoutCreature, kShortPause},
    TaskRow{TaskKind::collectIces, "collectIces", Scored::removeIce, kAny, "", kWithoutCreature, kShortPause},
    TaskRow{TaskKind::collectLocks, "collectLocks", Scored::unlockGem, kAny, "", kWithoutCreature, kShortPause},
    TaskRow{TaskKind::createJellies, "createJellies", Scored::createJelly, kAny, "", steps(1'000'000), kLongPause},
    TaskRow{TaskKind::collectJellies, "collectJellies", Scored::removeJelly, kAny, "jelly", steps(1'000'000), kLongPause},
    TaskRow{TaskKind::collectWaterSpots, "collectWaterSpots", Scored::removeJelly, kAny, "waterSpot", steps(900'000), kShortPause},
    TaskRow{TaskKind::collectSlimes, "collectSlimes", Scored::removeJelly, kAny, "slime", kWithoutCreature, kShortPause},
    TaskRow{TaskKind::collectFishes, "collectFishes", Scored::removeFish, kAny, "", steps(1'500'000), kLongPause},
    TaskRow{TaskKind::collectToadstools, "collectToadstools", Scored::removeToadstool, kAny, "", steps(930'000), kShortPause},
    TaskRow{TaskKind::collectTurnBombs, "collectTurnBombs", Scored::removeMovesBombs, kAny, "", steps(810'000), kShortPause},
    TaskRow{TaskKind::collectRaspberries, "collectRaspberries", Scored::removeRaspberry, kAny, "", steps(1'200'000), kShortPause},
    TaskRow{TaskKind::collectChickens, "collectChickens", Scored::removeEggShell, kAny, "", steps(830'000), kShortPause},
    TaskRow{TaskKind::collectDropItems, "collectDropItems", Scored::removeDropItem, kAny, "", steps(900'000), kShortPause},
    // Nothing counts these.
    TaskRow{TaskKind::collectWaterBuckets, "collectWaterBuckets", Scored::match3, kTarget, "", kWithoutCreature, kShortPause},
};
static_assert([] {
    for (std::size_t i = 0; i < kTasks.size(); ++i)
        if (kTasks[i].kind != static_cast<TaskKind>(i))
            return false;
    return true;
}());

// Pieces of each colour fly their own way: red to purple.
constexpr std::array<Steps, kPlainColours> kColourFlights{steps(900'000), steps(810'000),   steps(1'100'000),
                                                          steps(810'000), steps(1'100'000), steps(830'000)};
constexpr Colour kRed = 1;

const TaskRow& rowOf(TaskKind kind) { return kTasks[static_cast<std::size_t>(kind)]; }

} // namespace

std::string_view nameOf(TaskKind kind) { return rowOf(kind).name; }

std::optional<TaskKind> taskNamed(std::string_view name) {
    const auto found = std::ranges::find(kTasks, name, &TaskRow::name);
    return found == kTasks.end() ? std::nullopt : std::optional(found->kind);
}

int unitsFor(const TaskPlan& task, const Occurrence& occurrence, bool isBossLevel) {
    const TaskRow& row = rowOf(task.kind);
    if (task.kind == TaskKind::collectSpiderwebs && occurrence.what == Scored::spreadVirus)
        return isBossLevel ? 0 : -1; // one more to collect
    if (row.counts != occurrence.what || (!row.type.empty() && row.type != occurrence.type))
        return 0;
    const bool isWanted =
        row.colour == kAny || row.colour == occurrence.colour || (row.colour == kTarget && task.target == occurrence.colour);
    return isWanted ? 1 : 0;
}

Steps flightTo(const TaskPlan& task) {
    if (task.kind == TaskKind::collectItems && isStandardColor(task.target))
        return kColourFlights[static_cast<std::size_t>(task.target - 1)];
    return rowOf(task.kind).flight;
}

Steps pauseAfter(const TaskPlan& task) {
    return task.kind == TaskKind::collectItems && task.target == kRed ? kLongPause : rowOf(task.kind).pause;
}

} // namespace olvara::board
