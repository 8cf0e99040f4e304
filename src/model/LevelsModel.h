#pragma once

#include "model/vos/LevelVO.h"
#include "model/vos/LockVO.h"
#include "model/vos/MapAnimationVO2.h"

#include <map>
#include <string>
#include <vector>

namespace olvara {

// The catalogue of levels, and every question about a level that doesn't depend on how it is being played. Levels are
// numbered from 1.
class LevelsModel : public Counted {
public:
    // For players who have paid: percent of the first moves that are taken away, and how many at most.
    inline static double movesSplitPercent = 0;
    inline static int movesSplitMax = 0;

    void loadLevels(const Value& data); // in place of the old ones, which those who hold them keep
    void loadLocks(const Value& data);
    void loadAnimations(const Value& data);

    Ref<LevelVO> getLevel(int levelNo) const; // nothing for a number without a level
    const std::vector<Ref<LevelVO>>& levels() const { return records; } // by number; the first entry is empty
    int maxLevel() const;                                               // the highest number
    std::vector<Ref<LevelVO>> getLevels(int rangeMin, int rangeMax) const; // from the position up to before the other
    // The levels of a scene, the positions counted within it.
    std::vector<Ref<LevelVO>> getLevelsInOlvara(SceneId scene, int rangeMin = 0, int rangeMax = 10000) const;

    // Released levels.
    bool isAllowedLevel(int levelNo) const;
    int maxBatchedLevel() const;
    std::string batchedLevelsReleaseDate() const; // when more come; "..." where nobody knows

    std::string getMode(int levelNo) const;
    std::string getModeTexture(int levelNo) const; // picture of its goal
    int getMoves(int levelNo) const;               // at the start, by the player's stars
    int getLevelThreshold(int threshold, int levelNo) const; // points for so many stars; 4: the full score
    int levelHasTask(int levelNo, std::string_view taskType) const; // how many the task asks for; 0 without one

    // Takes moves from the levels above that number, once in a run.
    void splitMoves(int afterLevelNo = 0);
    bool movesSplit = false;

    const std::vector<Ref<LockVO>>& locks() const { return allLocks; }
    const std::map<std::string, Ref<MapAnimationVO2>>& animations() const { return mapAnimations; }

private:
    std::vector<Ref<LevelVO>> records;
    std::vector<Ref<LockVO>> allLocks;
    std::map<std::string, Ref<MapAnimationVO2>> mapAnimations;
};

} // namespace olvara
