#pragma once

#include "model/vos/LevelVO.h"

#include <map>
#include <string>
#include <vector>

namespace olvara {

// The tasks of the level being played: copies that count, and what the board and its bars ask about them.
class LevelTasks : public Counted {
public:
    static std::vector<Ref<TaskVO>> freshTasksOf(const LevelVO& level); // as an attempt begins with them

    std::vector<Ref<TaskVO>> tasks;
    std::vector<int> colorsOfTasks;              // each colour once
    std::map<std::string, Ref<TaskVO>> coloredTasks; // "collectItems3", "collectAllItems"
    std::map<std::string, Ref<TaskVO>> otherTasks;   // by type
    bool tasksCompleted = false;
    bool forceTasksDone = false; // for trying out the end of a level

    bool checkTaskDone(bool includeScoreTask = true);
    bool taskByColorIsActive(int color) const;
    bool taskByTypeIsActive(std::string_view taskType) const;
    bool taskStillActual(int color) const; // does the player still need pieces of that colour?
    bool hasLockedTasks() const;           // pieces are flying to their tasks
    std::map<std::string, Ref<TaskVO>> getActiveTasksByMaxRate() const; // of each type the one with the greatest rate
    Ref<TaskVO> getTask(int index) const;
    std::vector<Ref<TaskVO>> actualTasks();
    std::vector<Ref<TaskVO>> completedTasks();
    std::vector<int> colorsLeftFromTasks() const;
    std::vector<int> coloredTaskStatuses() const; // by colour: 1 where its task is done
    bool checkNearMiss() const; // exactly one open task is done by half

protected:
    void startTasks(const Ref<LevelVO>& playedLevel);

    Ref<LevelVO> level; // kept while it is played, even when the catalogue is loaded anew
};

} // namespace olvara
