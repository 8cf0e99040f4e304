#include "model/RigState.h"

#include "tests/model/LevelWorld.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

using board::RigMode;

// One way through the rules of the difficulty aid for each case; every chance is certain or none.
TEST(RigState, ChoosesByHowThePlayerHasDone) {
    struct Case {
        const char* who;
        int rigEnabled, colours, stars, fails, closeFails;
        RigMode mode;
    };
    const Case cases[] = {
        {"a level without the aid", 0, 5, 0, 0, 0, RigMode::disabled}, {"two colours always have it", 0, 2, 0, 0, 0, RigMode::regular},
        {"a first attempt", 1, 5, 0, 0, 0, RigMode::disabled},         {"two of three fails were close", 1, 5, 0, 3, 2, RigMode::regular},
        {"one of three was", 1, 5, 0, 3, 1, RigMode::disabled},        {"many fails", 1, 5, 0, 8, 0, RigMode::easy},
        {"a level won before", 1, 5, 1, 8, 0, RigMode::regular},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.who);
        LevelWorld world;
        RigState::parseSegments(decodeJson(R"([{
            "levelsRange": [1, 9],
            "attempts": [{"range": [1, 1], "closeChance": [0, 1], "rigChance": -1}, {"range": [2, 9], "closeChance": [0.66, 0.66], "rigChance": 1}],
            "easyMode": {"failedAttempts": 8, "failedAttempts2": 99, "closeAttempts": 99, "hoursAfterLastAttempt": 99,
                         "hoursAfterFirstAttempt": 99, "attempts": [{"range": [1, 99], "easyModeChance": 1}]}}])"));
        RigState::probabilityforPassedLevel = decodeJson(R"({"regular": 1})");
        LevelVO level;
        level.number = 1;
        level.rigEnabled = one.rigEnabled;
        level.activeColors = one.colours;
        UserVO& player = *world.user().user();
        player.levelStars.set(1, one.stars);
        player.levelFails.set(1, one.fails);
        player.closeAttempts.set(1, one.closeFails);
        EXPECT_EQ(RigState::chooseMode(level), one.mode);
        EXPECT_EQ(RigState::em(), one.mode == RigMode::easy);
    }
}

TEST(RigState, TellsHowTheChoiceCameAbout) {
    LevelWorld world;
    RigState::parseSegments(decodeJson(R"([{"levelsRange": [1, 9], "attempts": [],
        "easyMode": {"failedAttempts": 2, "attempts": [{"range": [1, 99], "easyModeChance": 1}]}}])"));
    LevelVO level;
    level.number = 1;
    level.rigEnabled = 1;
    UserVO& player = *world.user().user();
    player.currentTime = 10'000;
    player.levelFails.set(1, 3);
    player.closeAttempts.set(1, 1);
    player.levelFirstAttempts.set(1, 10'000 - 3599);
    player.levelLastAttempts.set(1, 10'000 - 61);
    player.levelSessionAttempts.set(1, 2);
    RigState::chooseMode(level);
    EXPECT_EQ(RigState::rigModeStats, "1.Failed Attempts: 3\n2.Close Attempts: 1\n3.Time since First Attempt: 59min\n"
                                      "4.Time since Last Attempt: 1min\n5.Session Attempts: 3\n6.Rig mode: easy [easy]");
}

} // namespace
} // namespace olvara
