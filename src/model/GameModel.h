#pragma once

#include "core/utils/ClipUtils.h"
#include "events/ScoreEvent.h"
#include "model/LevelEnding.h"
#include "model/LevelTasks.h"
#include "model/vos/LevelResultVO.h"

#include <array>
#include <string>
#include <vector>

namespace olvara {

// The level being played: its moves, its score, its tasks, from the start to the stars. The board tells what happens as
// score events on the bus; this makes points and task news of them. It needs no screen.
class GameModel : public LevelTasks {
public:
    // How a level can end.
    static constexpr const char* END_SUCCESS = "endSuccess";
    static constexpr const char* END_MOVESOUT = "endMovesOut";
    static constexpr const char* END_BLOW = "endBlow"; // a turn bomb
    static constexpr const char* END_EXIT = "endExit"; // the player has had enough
    static constexpr const char* END_TIMEOUT = "endTimeOut";
    static constexpr const char* END_T_BOT_WINS = "endTBotWins";

    static constexpr const char* TASKS_MODE = "tasks";
    static constexpr const char* BOSS_MODE = "boss";
    static constexpr const char* JELLY_MODE = "jelly";
    static constexpr const char* FISH_MODE = "fish";
    static constexpr const char* PLANT_MODE = "plant";
    static constexpr const char* CONE_MODE = "cone";
    static constexpr const char* SCORE_MODE = "score";
    static constexpr const char* CREATE_JELLY_MODE = "createJelly";

    // From the game data: points by the type of score event, and under "multipliers" a factor for each cascade.
    inline static Value SCORING;
    inline static Value TSCORING;

    GameModel();

    void startGame(int levelNo, const std::vector<std::string>& boosters); // nothing while a level is being played
    void pauseGame(bool lockBoard = true);
    void resumeGame();
    void performGameEnding(); // the board has come to rest: won, or out of moves?
    void endGame(const std::string& ending);
    void debugWin();
    bool isAllLevelsPassed() const; // every released one

    bool started = false; // from startGame to endGame
    bool playing = false; // the board takes moves; only then anything counts
    std::string mode;
    int score = 0;
    int targetScore = 0; // the next goal
    bool isTournament = false;

    int movesLeft() const { return moves; }
    void setMovesLeft(int count);
    int movesMade = 0;
    int additionalMoves = 0;  // given at the start to those who keep failing
    int extraMoves = 0;       // by boosters
    int extraMovesHelper = 0; // those of them by the booster "extraMoves"
    int movesBonus = 0;       // cash that the moves left have earned at the end
    int movesBoughtCount = 0;
    bool movesBoughtThisTurn = false;

    int cyclesCnt = 0;              // 1 for the player's own match, 2 for the first cascade …
    int gemsDestroyedThisMove = 0;
    std::array<int, 6> gemsDestroyedMessages{-1, -1, -1, -1, -1, -1}; // praise already given in this move

    int bossesLeft = 0;
    int badlyHurtBosses = 0;
    std::vector<Weak<Counted>> bossesOnLevel; // pieces
    void removeActualBoss(const Counted* gem);

    std::string activeHelper; // the booster that is being aimed; empty for none
    std::vector<Weak<Counted>> boostedGems; // pieces made special before the first move
    std::vector<std::string> helpersUsed;
    bool canUseWand() const { return wandAllowed; }
    void setCanUseWand(bool allowed);
    bool canUseDetonateAnimals() const { return detonationAllowed; }
    void setCanUseDetonateAnimals(bool allowed);

    int gameSessionsCounter = 0; // levels started since the program was
    int currAttemptsNum = 0;     // at this level, for the statistics

    // The board on the screen.
    Point boardPos;
    double boardScale = 1;
    Rectangle boardSpace;

    int levelForBuildHouse = -1;
    int initialCollectables() const;

    // The films shown at the end of a level. "GameEvent::winEffectsReady" and "GameEvent::endingEffectsReady" tell when they
    // are there.
    static void loadWinAnimations();
    static void loadEndingAnimations();
    static bool winAnimationsReady() { return ClipUtils::getBundle(LevelEnding::WIN_BUNDLE).get() != nullptr; }
    static bool animationsReady() { return clipEndingBundle2().get() != nullptr; }
    static Ref<ClipBundle> clipEndingBundle2() { return ClipUtils::getBundle(LevelEnding::FAIL_BUNDLE); }

private:
    void onScore(ScoreEvent& event);
    void onDuelScore(ScoreEvent& event);
    void awardPoints(const ScoreEvent& event);
    void countForTasks(const ScoreEvent& event);
    int movesForFails(int levelNo) const;
    int goalScore(int levelNo) const;
    void reportStart(int levelNo);
    Ref<LevelResultVO> resultOf(const std::string& endingCode);
    void reportEnd(const LevelResultVO& result);

    int moves = 0;
    bool wandAllowed = true;
    bool detonationAllowed = false;
    const Ref<LevelEnding> ending = make<LevelEnding>();
};

} // namespace olvara
