#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// The course of a level, what the player is awarded, and the end-game loop.
class GameEvent : public GenericEvent {
public:
    static constexpr const char* PREPARE_TO_START_GAME = "prepareToStartGame";
    static constexpr const char* START_GAME = "startGame";
    static constexpr const char* GAME_STARTED = "gameStarted"; // the board is open for the first move
    static constexpr const char* PAUSE_GAME = "pauseGame";
    static constexpr const char* RESUME_GAME = "resumeGame";
    static constexpr const char* END_GAME = "endGame";
    static constexpr const char* MOVES_LEFT_CHANGE = "movesLeftChange";
    static constexpr const char* EXTRA_TIME_GEM = "extraTimeGem";
    static constexpr const char* WAND_AVAILABILITY_CHANGE = "wandAvailabilityChange";
    static constexpr const char* DA_AVAILABILITY_CHANGE = "daAvailabilityChange";
    static constexpr const char* CHECK_ENDING_AND_RESHUFFLE = "checkEndingAndReshuffle";
    static constexpr const char* FINAL_EXPLOSION_BEGIN = "finalExplosionBegin";
    static constexpr const char* FINAL_EXPLOSION_END = "finalExplosionEnd";
    static constexpr const char* ADD_XP = "addXp";
    static constexpr const char* READY_TO_LOAD_SOUNDS = "readyToLoadSounds";
    static constexpr const char* END_GAME_LOOP = "endGameLoop";
    static constexpr const char* END_GAME_LOOP_TIME_UPDATE = "endGameLoopTimeUpdate";
    static constexpr const char* END_GAME_LOOP_LEVEL_UPDATE = "endGameLoopLevelUpdate";
    static constexpr const char* ADS = "ads"; // time for an advert between levels

    static constexpr const char* BOARD_STABLE = "GameEvent::boardStable";
    static constexpr const char* TRYING_MATCH = "GameEvent::tryingMatch";
    static constexpr const char* START_RECORD_PLAYER_ACTION = "GameEvent::startRecordPlayerAction";
    static constexpr const char* RECORD_PLAYER_ACTION = "GameEvent::recordPlayerAction";
    static constexpr const char* BOT_MAKE_ACTION = "GameEvent::botMakeAction";
    static constexpr const char* PLAYER_USED_BOOSTER = "GameEvent::playerUsedBooster";
    static constexpr const char* ALL_TUSERS_READY = "GameEvent::allTUsersReady";
    static constexpr const char* BOT_FINISHED_PLAYING = "GameEvent::botFinishedPlaying";
    static constexpr const char* USER_GAVE_UP = "GameEvent::userGaveUp";
    static constexpr const char* BOT_GAVE_UP = "GameEvent::botGaveUp";
    static constexpr const char* TOURNAMENT_TIMER_ENDS = "GameEvent::tournamentTimerEnds";
    static constexpr const char* TASKS_BACKGROUND_READY = "GameEvent::tasksBackgroundReady";
    static constexpr const char* TASKS_BACKGROUND_STOP = "GameEvent::tasksBackgroundStop";
    static constexpr const char* TASKS_BACKGROUND_START = "GameEvent::tasksBackgroundStart";
    static constexpr const char* TASK_COMPLETE = "GameEvent::taskComplete";
    static constexpr const char* BOARD_EFFECTS_READY = "GameEvent::boardEffectsReady";
    static constexpr const char* WIN_EFFECTS_READY = "GameEvent::winEffectsReady";
    static constexpr const char* ENDING_EFFECTS_READY = "GameEvent::endingEffectsReady";
    static constexpr const char* SHOW_BOOSTERS = "GameEvent::showBoosters";
    static constexpr const char* SHOW_TASKS = "GameEvent::showTasks";
    static constexpr const char* LOCK_TOP_BAR = "GameEvent::lockTopBar";
    static constexpr const char* UNLOCK_TOP_BAR = "GameEvent::unlockTopBar";
    static constexpr const char* ENDING_INITIATED = "GameEvent::EndingInitiated";
    static constexpr const char* CASH_AWARD = "GameEvent::CashAward"; // what the player sees as coins
    static constexpr const char* COIN_AWARD = "GameEvent::CoinAward"; // what the player sees as diamonds
    static constexpr const char* CHANGE_DROP_RATE = "GameEvent::changeDropRate";
    static constexpr const char* CHANGED_DROP_RATES = "GameEvent::changedDropRates";
    static constexpr const char* RESET_DROP_RATES = "GameEvent::resetDropRates";
    static constexpr const char* UPDATE_GAME_PROGRESS = "GameEvent::updateGameProgress";
    static constexpr const char* RIG_MODE_CHANGED = "GameEvent::rigModeChanged";
    static constexpr const char* GIVE_COLOR_BOMB = "GameEvent::giveColorBomb";
    static constexpr const char* BONUS_AWARD = "GameEvent::bonusAward";
    static constexpr const char* ROTATE_GEM_SPINNERS = "GameEvent:rotateGemSpinners"; // with one colon

    explicit GameEvent(std::string type, const Value& data = {}) : GenericEvent(std::move(type)) { copyFrom(data); }

    int level = 0;
    Value boosters; // a list of their names
    int lockBoard = 0;
    std::string endType; // how the level ended
    int score = 0;
    int stars = 0;
    bool movesLeftIncrease = false;
    Value action; // the PlayerActionVO
    bool finishedAllTasks = false;
    double value = 0;             // the amount awarded; 0 where none was named
    bool preventAwarding = false; // the server has booked it: only the record here changes
    bool booked = false;          // some bar has already put it on the account
    int coins = 0;
    Point pos;
    int extraTime = 0;
    bool isBot = false;
    int color = 0;
    std::string taskType;
    int newRate = 0;

    const FieldTable& fields() const override;
};

} // namespace olvara
