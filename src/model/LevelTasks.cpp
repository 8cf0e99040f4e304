#include "model/LevelTasks.h"

#include "controller/Context.h"
#include "controller/Tests.h"
#include "core/utils/ArrayUtil.h"
#include "model/GameModel.h"
#include "model/Serializer.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr std::size_t kColors = 7; // 1 to 6, and none

std::string keyOfColor(int color) { return TaskVO::COLLECT_ITEMS_TASK + std::to_string(color); }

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

std::vector<Ref<TaskVO>> LevelTasks::freshTasksOf(const LevelVO& level) {
    std::vector<Ref<TaskVO>> fresh;
    for (const Ref<TaskVO>& original : level.tasks) {
        const auto task = make<TaskVO>(original->toObject());
        task->achieved = task->flyingLocks = 0;
        task->amount = amountOf(*task, level);
        fresh.push_back(task);
    }
    return fresh;
}

void LevelTasks::startTasks(const Ref<LevelVO>& playedLevel) {
    level = playedLevel;
    tasks = freshTasksOf(*level);
    colorsOfTasks.clear();
    coloredTasks.clear();
    otherTasks.clear();
    tasksCompleted = forceTasksDone = false;

    for (const Ref<TaskVO>& task : tasks) {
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
