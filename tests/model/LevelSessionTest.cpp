#include "tests/model/LevelWorld.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace olvara {
namespace {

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
        EXPECT_EQ(world.game().session.additionalMoves, expected.additional);
    }
}

TEST(LevelSession, JellyIsCreatedOnEveryUsableCellUnlessTheLevelSaysHowMuch) {
    LevelWorld world;
    world.loadLevels(
        {R"({"tasks": [{"taskType": "createJellies", "amount": 1}]})", R"({"tasks": [{"taskType": "createJellies", "amount": 2}]})"},
        "createJelly", "o m C,- O o");
    for (const auto& [level, amount] : {std::pair(1, 3), std::pair(2, 2)}) {
        world.play(level);
        EXPECT_EQ(world.game().tasks[0]->amount, amount);
        world.game().endGame(GameModel::END_EXIT);
    }
}

TEST(LevelSession, AimsAtTheNextStarThenAtTheBestFriendThenAtTheOwnBest) {
    const auto goalWith = [](int stars, int best) {
        LevelWorld world;
        world.user().loadUserData(
            Value::object({{"levelNums", Value::list({1})}, {"highScores", Value::list({best})}, {"levelStars", Value::list({stars})}}));
        Context::friendsModel().loadGameFriends(
            decodeJson(R"([{"userId": "7", "username": "Robin", "levelNums": [1], "highScores": [2500], "levelStars": [1]}])"));
        world.play(1);
        return world.game().session.targetScore;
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
    world.game().session.movesLeft = 7;
    world.game().startGame(2, {});
    EXPECT_EQ(world.game().movesLeft(), 7);
    EXPECT_EQ(world.user().currentLevel(), 1);
    EXPECT_EQ(world.calls().size(), 1u); // one life
    EXPECT_EQ(world.game().gameSessionsCounter, 1);
}

} // namespace
} // namespace olvara
