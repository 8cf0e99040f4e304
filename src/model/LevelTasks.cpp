#include "model/LevelTasks.h"

#include "controller/Context.h"
#include "controller/Tests.h"
#include "core/utils/ArrayUtil.h"
#include "events/ScoreEvent.h"
#include "model/GameModel.h"
#include "model/Serializer.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr int kBlueberry = 101;
constexpr int kSilverCoin = 102;
constexpr std::size_t kColors = 7; // 1 to 6, and none

std::string keyOfColor(int color) { return TaskVO::COLLECT_ITEMS_TASK + std::to_string(color); }

int piecesOf(const ScoreEvent& event) { return event.countMult == 0 ? 1 : std::max(event.countMult, 0); }
int one(const TaskVO&, const ScoreEvent&, const std::string&) { return 1; }
template <int color> int oneOfColor(const TaskVO&, const ScoreEvent& event, const std::string&) { return event.color == color; }

// What each kind of task counts.
struct Rule {
    std::string_view taskType;
    std::string_view eventType;
    int (*units)(const TaskVO& task, const ScoreEvent& event, const std::string& mode) = one;
};
const Rule kRules[] = {
    {TaskVO::COLLECT_ITEMS_TASK, ScoreEvent::DESTROY_GEM,
     [](const TaskVO& task, const ScoreEvent& event, const std::string&) {
         return event.color == task.target ? piecesOf(event) : 0;
     }},
    {TaskVO::COLLECT_ALL_ITEMS_TASK, ScoreEvent::DESTROY_GEM,
     [](const TaskVO&, const ScoreEvent& event, const std::string&) { return piecesOf(event); }},
    {TaskVO::COLLECT_BLUEBERRIES_TASK, ScoreEvent::DESTROY_GEM, oneOfColor<kBlueberry>},
    {TaskVO::COLLECT_COINS_TASK, ScoreEvent::DESTROY_GEM, oneOfColor<kSilverCoin>},
    {TaskVO::COLLECT_CRATES_TASK, ScoreEvent::SCORE_REMOVE_BLOCKER},
    {TaskVO::COLLECT_CBASKETS_TASK, ScoreEvent::SCORE_REMOVE_CBASKET},
    {TaskVO::COLLECT_MOLES_TASK, ScoreEvent::SCORE_REMOVE_MOLE},
    {TaskVO::COLLECT_TORTOISE_TASK, ScoreEvent::SCORE_REMOVE_TORTOISE},
    {TaskVO::COLLECT_CAGES_TASK, ScoreEvent::SCORE_REMOVE_CAGE},
    {TaskVO::COLLECT_LADYBUGS_TASK, ScoreEvent::SCORE_REMOVE_LADYBUG},
    {TaskVO::COLLECT_SPIDER_WEBS_TASK, ScoreEvent::SCORE_REMOVE_VIRUS},
    {TaskVO::COLLECT_SPIDER_WEBS_TASK, ScoreEvent::SPREAD_VIRUS,
     [](const TaskVO&, const ScoreEvent&, const std::string& mode) { return mode == GameModel::BOSS_MODE ? 0 : -1; }},
    {TaskVO::COLLECT_STONES, ScoreEvent::SCORE_BREAK_STONE},
    {TaskVO::COLLECT_ICES, ScoreEvent::SCORE_REMOVE_ICE},
    {TaskVO::COLLECT_LOCKS, ScoreEvent::SCORE_UNLOCK_GEM},
    {TaskVO::CREATE_JELLIES, ScoreEvent::SCORE_CREATE_JELLY},
    {TaskVO::COLLECT_JELLIES, ScoreEvent::SCORE_REMOVE_JELLY,
     [](const TaskVO&, const ScoreEvent& event, const std::string&) -> int {
         return event.gemType == "jelly" || event.gemType == "doubleJelly";
     }},
    {TaskVO::COLLECT_WATER_SPOTS, ScoreEvent::SCORE_REMOVE_JELLY,
     [](const TaskVO&, const ScoreEvent& event, const std::string&) -> int { return event.gemType == "waterSpot"; }},
    {TaskVO::COLLECT_SLIMES, ScoreEvent::SCORE_REMOVE_JELLY,
     [](const TaskVO&, const ScoreEvent& event, const std::string&) -> int {
         return event.gemType == "slime" || event.gemType == "doubleSlime";
     }},
    {TaskVO::COLLECT_FISHES, ScoreEvent::SCORE_REMOVE_FISH},
    {TaskVO::COLLECT_TOADSTOOLS, ScoreEvent::SCORE_REMOVE_TOADSTOOL},
    {TaskVO::COLLECT_TURN_BOMBS, ScoreEvent::SCORE_REMOVE_MOVES_BOMB},
    {TaskVO::COLLECT_RASPBERRIES, ScoreEvent::SCORE_REMOVE_RASPBERRY},
    {TaskVO::COLLECT_CHICKENS, ScoreEvent::SCORE_REMOVE_EGG_SHELL},
    {TaskVO::COLLECT_DROP_ITEMS, ScoreEvent::SCORE_REMOVE_DROP_ITEM},
};

int unitsFor(const TaskVO& task, const ScoreEvent& event, const std::string& mode) {
    for (const Rule& rule : kRules)
        if (rule.taskType == task.taskType && rule.eventType == event.type)
            return rule.units(task, event, mode);
    return 0;
}

// Some amounts depend on the board.
int amountOf(const TaskVO& task, const LevelVO& level) {
    if (task.taskType == TaskVO::COLLECT_SPIDER_WEBS_TASK)
        return level.countCells([](const SlotVO& cell) { return cell.has(Serializer::VIRUS); });
    if (task.taskType == TaskVO::CREATE_JELLIES && task.amount < 2)
        return level.countCells(
            [](const SlotVO& cell) { return cell.exists() && !cell.isMushroom() && !cell.isVirusGenerator(); });
    return task.amount;
}

} // namespace

void LevelTasks::startTasks(const Ref<LevelVO>& playedLevel) {
    level = playedLevel;
    tasks.clear();
    colorsOfTasks.clear();
    coloredTasks.clear();
    otherTasks.clear();
    tasksCompleted = forceTasksDone = false;

    for (const Ref<TaskVO>& original : level->tasks) {
        const auto task = make<TaskVO>(original->toObject());
        task->achieved = task->flyingLocks = 0;
        task->amount = amountOf(*task, *level);
        tasks.push_back(task);

        if (task->taskType == TaskVO::COLLECT_ITEMS_TASK) {
            colorsOfTasks.push_back(task->target);
            coloredTasks[keyOfColor(task->target)] = task;
        } else if (task->taskType == TaskVO::COLLECT_ALL_ITEMS_TASK) {
            colorsOfTasks.insert(colorsOfTasks.end(), level->colors.begin(), level->colors.end());
            coloredTasks[task->taskType] = task;
        } else if (task->taskType != TaskVO::CREATE_JELLIES) {
            otherTasks[task->taskType] = task;
        }
    }
    colorsOfTasks = ArrayUtil::createUniqueCopy(colorsOfTasks);
}

LevelTasks::Progress LevelTasks::progressBy(const ScoreEvent& event, const std::string& mode) const {
    for (const Ref<TaskVO>& task : tasks)
        if (const int units = task->isDone() ? 0 : unitsFor(*task, event, mode))
            return {task, units};
    return {};
}

bool LevelTasks::checkTaskDone(bool) { // a win always earns a star, so the score asks for nothing more
    if (forceTasksDone)
        return true;
    if (!Context::tests().autoFinishLevels && !std::ranges::all_of(tasks, &TaskVO::isDone, &Ref<TaskVO>::operator*))
        return false;
    tasksCompleted = true;
    return true;
}

bool LevelTasks::taskByColorIsActive(int color) const {
    return std::ranges::any_of(tasks, [&](const Ref<TaskVO>& task) {
        return task->taskType == TaskVO::COLLECT_ITEMS_TASK && task->target == color && task->isActive();
    });
}

bool LevelTasks::taskByTypeIsActive(std::string_view taskType) const {
    return std::ranges::any_of(tasks, [&](const Ref<TaskVO>& task) { return task->taskType == taskType && task->isActive(); });
}

bool LevelTasks::taskStillActual(int color) const {
    for (const std::string& key : {keyOfColor(color), std::string(TaskVO::COLLECT_ALL_ITEMS_TASK)})
        if (const auto found = coloredTasks.find(key); found != coloredTasks.end())
            return !found->second->isDone();
    return false;
}

bool LevelTasks::hasLockedTasks() const {
    return std::ranges::any_of(tasks, [](const Ref<TaskVO>& task) { return task->flyingLocks > 0; });
}

std::map<std::string, Ref<TaskVO>> LevelTasks::getActiveTasksByMaxRate() const {
    std::map<std::string, Ref<TaskVO>> greatest;
    for (const Ref<TaskVO>& task : tasks) {
        if (!task->isActive())
            continue;
        Ref<TaskVO>& best = greatest[task->taskType];
        if (!best || task->rate > best->rate)
            best = task;
    }
    return greatest;
}

Ref<TaskVO> LevelTasks::getTask(int index) const {
    return index >= 0 && static_cast<std::size_t>(index) < tasks.size() ? tasks[static_cast<std::size_t>(index)] : nullptr;
}

std::vector<Ref<TaskVO>> LevelTasks::actualTasks() {
    for (const Ref<TaskVO>& task : tasks)
        task->completed = task->isDone();
    return tasks;
}

std::vector<Ref<TaskVO>> LevelTasks::completedTasks() {
    std::vector<Ref<TaskVO>> completed = actualTasks();
    std::erase_if(completed, [](const Ref<TaskVO>& task) { return !task->completed; });
    return completed;
}

std::vector<int> LevelTasks::colorsLeftFromTasks() const {
    std::vector<int> colors;
    for (const Ref<TaskVO>& task : tasks) {
        if (task->taskType == TaskVO::COLLECT_ITEMS_TASK)
            colors.push_back(task->target);
        else if (task->taskType == TaskVO::COLLECT_ALL_ITEMS_TASK)
            colors.insert(colors.end(), level->colors.begin(), level->colors.end());
    }
    return colors;
}

std::vector<int> LevelTasks::coloredTaskStatuses() const {
    std::vector<int> statuses(kColors);
    for (const Ref<TaskVO>& task : tasks) {
        if (task->taskType == TaskVO::COLLECT_ITEMS_TASK && task->target > 0 &&
            static_cast<std::size_t>(task->target) < kColors)
            statuses[static_cast<std::size_t>(task->target)] = task->isDone();
        else if (task->taskType == TaskVO::COLLECT_ALL_ITEMS_TASK)
            for (const int color : level->colors)
                statuses[static_cast<std::size_t>(color)] = task->isDone();
    }
    return statuses;
}

bool LevelTasks::checkNearMiss() const {
    return std::ranges::count_if(
               tasks, [](const Ref<TaskVO>& task) { return !task->isDone() && 2 * task->achieved >= task->amount; }) == 1;
}

} // namespace olvara
