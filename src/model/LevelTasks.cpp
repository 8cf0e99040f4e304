#include "model/LevelTasks.h"

#include "model/Serializer.h"

namespace olvara {

namespace {

// Some amounts depend on the board.
int amountOf(const TaskVO& task, const LevelVO& level) {
    if (task.taskType == TaskVO::COLLECT_SPIDER_WEBS_TASK)
        return level.countCells([](const SlotVO& cell) { return cell.has(Serializer::VIRUS); });
    if (task.taskType == TaskVO::CREATE_JELLIES && task.amount < 2)
        return level.countCells(
            [](const SlotVO& cell) { return cell.exists() && !cell.has(Serializer::MUSHROOM) && !cell.has(Serializer::VIRUS_GENERATOR); });
    return task.amount;
}

} // namespace

std::vector<Ref<TaskVO>> freshTasksOf(const LevelVO& level) {
    std::vector<Ref<TaskVO>> fresh;
    for (const Ref<TaskVO>& original : level.tasks) {
        const auto task = make<TaskVO>(original->toObject());
        task->achieved = task->flyingLocks = 0;
        task->amount = amountOf(*task, level);
        fresh.push_back(task);
    }
    return fresh;
}

} // namespace olvara
