#include "tests/model/LevelWorld.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <ctime>

namespace olvara {
namespace {

using testing::ElementsAre;

TEST(LevelSession, GivesMovesByStarsAndMoreToThoseWhoKeepFailing) {
    struct Case {
        const char* record; // of the player
        int moves, additional;
    };
    const Case cases[] = {
        {R"({"levelNums": [1], "highScores": [0], "levelStars": [0], "levelFails": [2]})", 20, 0},
        {R"({"levelNums": [1], "highScores": [0], "levelStars": [0], "levelFails": [5]})", 24, 4},
        {R"({"levelNums": [1], "highScores": [0], "levelStars": [0], "levelFails": [50]})", 26, 6},
        {R"({"levelNums": [2], "highScores": [0], "levelStars": [0], "levelFails": [5]})", 20, 0}, // never played
        {R"({"levelNums": [1], "highScores": [900], "levelStars": [1], "levelFails": [5]})", 18, 0},
        {R"({"levelNums": [1], "highScores": [900], "levelStars": [3], "levelFails": [5]})", 16, 0},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(expected.record);
        LevelWorld world;
        world.loadLevels({R"({"failedAttempts": "3,5,8", "addMoves": "2,4,6"})"});
        world.user().loadUserData(decodeJson(expected.record));
        world.play(1);
        EXPECT_EQ(world.game().movesLeft(), expected.moves);
        EXPECT_EQ(world.game().additionalMoves, expected.additional);
    }
}

TEST(LevelSession, CascadesMultiplyPoints) {
    LevelWorld world;
    world.play(1);
    const auto pointsFor = [&](const char* type, int cascade) {
        const int before = world.game().score;
        world.game().cyclesCnt = cascade;
        send<ScoreEvent>(type);
        return world.game().score - before;
    };
    EXPECT_EQ(pointsFor("match3", 1), 60);
    EXPECT_EQ(pointsFor("match3", 2), 90);
    EXPECT_EQ(pointsFor("match3", 3), 120);
    EXPECT_EQ(pointsFor("match3", 9), 120);
    EXPECT_EQ(pointsFor("killBoss", 3), 500);
    EXPECT_EQ(pointsFor("removeIce", 3), 0);
}

TEST(LevelSession, HearsNothingBeforeTheBoardIsOpenAndAfterTheEnd) {
    LevelWorld world;
    world.note({"scoreUpdate", "tasksUpdate", "closeTutorial"});
    const auto destroy = [] { send<ScoreEvent>(ScoreEvent::DESTROY_GEM, {{"color", 3}}); };
    destroy();
    world.game().startGame(1, {});
    destroy();
    EXPECT_THAT(world.story, ElementsAre());

    world.game().playing = true;
    destroy();
    EXPECT_THAT(world.story, ElementsAre("scoreUpdate", "tasksUpdate", "closeTutorial"));

    world.game().endGame(GameModel::END_MOVESOUT);
    destroy();
    EXPECT_EQ(world.story.size(), 3u);
    EXPECT_EQ(world.game().score, 0);
}

TEST(LevelSession, TellsTheFirstOpenTaskThatAnEventBringsNearer) {
    LevelWorld world;
    std::string news;
    Context::dispatcher().listen(ScoreEvent::TASKS_UPDATE, [&](Event& event) {
        const Value& update = dynamic_cast<ScoreEvent&>(event).taskUpdate;
        news += update["type"].toText() + " " + update["add2task"].toText() + " ";
    });
    const auto newsOf = [&](const char* type, std::vector<Value::Entry> data = {}) {
        news.clear();
        send<ScoreEvent>(type, std::move(data));
        return news;
    };

    world.loadLevels({R"({"tasks": [{"taskType": "collectItems", "target": 3, "amount": 5},
                                    {"taskType": "collectAllItems", "amount": 9},
                                    {"taskType": "collectSlimes", "amount": 2},
                                    {"taskType": "collectSpiderwebs"}]})"},
                     "tasks", "o c C,co o -");
    world.play(1);
    EXPECT_EQ(newsOf("destroyGem", {{"color", 3}, {"countMult", 3}}), "collectItems 3 ");
    EXPECT_EQ(newsOf("destroyGem", {{"color", 3}, {"countMult", 0}}), "collectItems 1 ");
    EXPECT_EQ(newsOf("destroyGem", {{"color", 4}}), "collectAllItems 1 ");
    EXPECT_EQ(newsOf("destroyGem", {{"color", 3}, {"countMult", -1}}), ""); // a dirty piece
    EXPECT_EQ(newsOf("removeJelly", {{"gemType", "doubleSlime"}}), "collectSlimes 1 ");
    EXPECT_EQ(newsOf("removeJelly", {{"gemType", "jelly"}}), "");
    EXPECT_EQ(newsOf("spreadVirus"), "collectSpiderwebs -1 ");
    EXPECT_EQ(world.game().getTask(0)->achieved, 0); // it counts when the piece arrives
    EXPECT_EQ(world.game().getTask(3)->amount, 2);   // the webs on the board

    world.game().getTask(0)->achieved = 5;
    EXPECT_EQ(newsOf("destroyGem", {{"color", 3}}), "collectAllItems 1 ");
    EXPECT_EQ(world.game().colorsOfTasks.size(), 5u);

    world.game().endGame(GameModel::END_EXIT);
    world.loadLevels({R"({"tasks": [{"taskType": "collectSpiderwebs"}]})"}, "boss", "o c");
    world.play(1);
    EXPECT_EQ(newsOf("spreadVirus"), "");
    EXPECT_EQ(world.game().bossesLeft, 1);
    newsOf("killBoss");
    EXPECT_EQ(world.game().bossesLeft, 0);
}

TEST(LevelSession, JellyIsCreatedOnEveryUsableCellUnlessTheLevelSaysHowMuch) {
    LevelWorld world;
    world.loadLevels({R"({"tasks": [{"taskType": "createJellies", "amount": 1}]})",
                      R"({"tasks": [{"taskType": "createJellies", "amount": 2}]})"},
                     "createJelly", "o m C,- O o");
    for (const auto& [level, amount] : {std::pair(1, 3), std::pair(2, 2)}) {
        world.play(level);
        EXPECT_EQ(world.game().getTask(0)->amount, amount);
        world.game().endGame(GameModel::END_EXIT);
    }
}

TEST(LevelSession, MovesNeverFallBelowZeroAndTellWhetherTheyRose) {
    LevelWorld world;
    std::vector<bool> rises;
    Context::dispatcher().listen(GameEvent::MOVES_LEFT_CHANGE,
                                 [&](Event& event) { rises.push_back(dynamic_cast<GameEvent&>(event).movesLeftIncrease); });
    world.play(1);
    for (const int moves : {3, -2, 5})
        world.game().setMovesLeft(moves);
    EXPECT_EQ(rises, (std::vector{false, false, true}));
    world.game().setMovesLeft(-2);
    EXPECT_EQ(world.game().movesLeft(), 0);
}

TEST(LevelSession, AimsAtTheNextStarThenAtTheBestFriendThenAtTheOwnBest) {
    const auto goalWith = [](int stars, int best) {
        LevelWorld world;
        world.user().loadUserData(Value::object(
            {{"levelNums", Value::list({1})}, {"highScores", Value::list({best})}, {"levelStars", Value::list({stars})}}));
        Context::friendsModel().loadGameFriends(
            decodeJson(R"([{"userId": "7", "username": "Robin", "levelNums": [1], "highScores": [2500], "levelStars": [1]}])"));
        world.play(1);
        return world.game().targetScore;
    };
    EXPECT_EQ(goalWith(0, 0), 1000);
    EXPECT_EQ(goalWith(1, 1200), 1500);
    EXPECT_EQ(goalWith(2, 1600), 1800);
    EXPECT_EQ(goalWith(3, 2000), 2500);
    EXPECT_EQ(goalWith(3, 3000), 3000);
}

TEST(LevelSession, ASecondStartChangesNothing) {
    LevelWorld world;
    world.play(1);
    world.game().setMovesLeft(7);
    world.game().startGame(2, {});
    EXPECT_EQ(world.game().movesLeft(), 7);
    EXPECT_EQ(world.user().currentLevel(), 1);
    EXPECT_EQ(world.calls().size(), 1u); // one life
    EXPECT_EQ(world.game().gameSessionsCounter, 1);
}

// Twenty levels of thirty moves, each with its cascades: about what an hour of play tells the models.
#ifdef NDEBUG
constexpr double kMostForAnHour = 1; // seconds
#else
constexpr double kMostForAnHour = 10; // without optimisation, or under the sanitizers, everything takes several times as long
#endif

TEST(LevelSession, AnHourOfPlayCostsLessThanASecond) {
    LevelWorld world;
    const std::clock_t before = std::clock();
    for (int level = 0; level < 20; ++level) {
        world.play(level % 3 + 1);
        for (int event = 0; event < 30 * 15; ++event)
            send<ScoreEvent>(event % 10 ? "destroyGem" : "match3", {{"color", event % 6}, {"pos", valueOf(Point{1, 2})}});
        for (int move = 0; move < 30; ++move)
            world.game().setMovesLeft(world.game().movesLeft() - 1);
        world.game().getTask(0)->achieved = 5;
        world.game().endGame(GameModel::END_SUCCESS);
        world.run(4);
    }
    EXPECT_LT(static_cast<double>(std::clock() - before) / CLOCKS_PER_SEC, kMostForAnHour);
}

} // namespace
} // namespace olvara
