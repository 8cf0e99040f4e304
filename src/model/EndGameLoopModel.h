#pragma once

#include "events/GameEvent.h"
#include "model/vos/LevelVO.h"
#include "model/vos/LoopInfoVO.h"
#include "platform/time/Timers.h"

#include <string>
#include <vector>

namespace olvara {

// What a player plays who has done every released level: sets of old levels, drawn by a seed so that the same one always
// gives the same levels, with a gift box now and then. A set that meets new levels ends after a time. The server keeps the
// progress; this tells it what happened.
class EndGameLoopModel : public Counted {
public:
    inline static Value LEVEL_POOL;       // lists of level numbers: EASY, MEDIUM, HARD
    inline static bool IS_NEW_SET = false; // the server doesn't know the set yet
    Value END_GAME;                       // the settings in the game data

    EndGameLoopModel();

    void loadGameData(const Value& data);
    void loadData(const Value& data); // from the server or the local copy

    void generateLevel(); // draws the level of the present position
    void run();           // the player starts it
    void endGame(int levelNo, const std::string& ending, int score);

    void checkToExpireDo(bool isGenerateNewSet = false);
    void checkToExpireRemove();
    void setIsMapActive(bool active); // the hub is shown

    int currentLevel() const { return position; } // in the set, from 1
    int currentSet() const { return completedSets + 1; }
    const Ref<LevelVO>& currentLevelVO() const { return drawnLevel; }
    const Value& levelRewards() const { return wonRewards; } // of the position just won; nothing where it paid none
    int expireTime() const { return expiry; }                // server time in seconds; -1 for none
    int expireTimeOut() const { return secondsLeft; }
    bool isSetStarted = false; // one of its levels is being prepared or played

    int totalLevels() const { return info ? info->numLevels : 0; }
    int levelsLeft() const { return totalLevels() - (position - 1); }
    std::vector<int> rewardLevels() const;
    Value rewards() const;
    int winCoinReward() const { return info ? info->winCoinReward : 0; }
    bool isAvailable() const;
    bool showEndGameTutorial() const;
    bool showEndGameArrow() const;
    double scoreRequireMultiplier() const;
    double autoCloseTime() const;
    double iceMeltDelayBeforeGiftBox() const;
    double delayBeforeCloseButtonEnabled() const;
    double delayBeforeCloseButtonEnabledWithGiftBox() const;
    Value mascotIdleDelayRange() const;
    double mascotHappySoundChance() const;

    // The way from one gift box to the next on which a position lies.
    struct RewardStretch {
        int index = 0;
        int startLevelNo = 0;
        int endLevelNo = 0;
        int delta = 0;
    };
    RewardStretch getLevelRewardParamsByLevelNo(int levelNo) const;

    std::vector<int> attempt();
    int getAttemptsNo(); // lost attempts at the present position
    int getCloseNo();

private:
    // What the player did at a position. Travels as a list of four numbers.
    struct Attempts {
        int position = 0;
        bool won = false;
        int failed = 0;
        int close = 0; // failed, but nearly won
    };

    void generateNewSet(bool increaseSet);
    void generateInfo();
    void drawPosition(int position, std::vector<int> (&pools)[3]);
    Attempts& attemptsHere();
    void bookWin(int levelNo);
    void bookFail();
    void reportReward(int levelNo, int box);
    void onClaim();
    void setExpireTime();
    void checkToExpireSet();
    void onExpireTick();
    void tellLevelUpdate();

    Ref<LoopInfoVO> info;
    int position = 1;
    int completedSets = 0;
    int seed = 0;
    std::vector<Attempts> history;
    Ref<LevelVO> drawnLevel;
    Value wonRewards;
    bool isActive = false; // the player has begun the set
    int expiry = -1;
    int secondsLeft = 0;
    Ref<Timer> expireTimer;
};

} // namespace olvara
