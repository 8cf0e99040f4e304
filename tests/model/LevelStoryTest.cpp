#include "events/ScoreEvent.h"
#include "model/HelpersModel.h"
#include "model/LevelBoard.h"
#include "tests/model/LevelWorld.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>

// Lessons, bars and the hub rely on the order in which the bus tells of a level.
namespace olvara {
namespace {

using testing::ElementsAreArray;

// A level that its first move wins; the events of that move.
class LevelStory : public testing::Test {
protected:
    LevelStory() {
        begin("3");
        listen();
    }

    void begin(const std::string& wanted) {
        world.game().endGame(GameModel::END_EXIT);
        world.run(10); // its end is told later
        world.story.clear();
        world.loadLevels({R"({"colorWeights": [20, 20, 20, 20, 20, 0], "tasks": [{"taskType": "collectItems", "target": 1, "amount": )" +
                          wanted + "}]}"},
                         "tasks", "1 1 2 1 3 2,4 5 4 5 4 5,5 4 5 4 5 4,3 2 3 2 3 2,2 3 2 3 2 3");
        world.game().startGame(1, {});
        world.game().startBoard();
        world.game().stepBoard(); // asks for the first lesson
        world.story.clear();
    }

    void listen() {
        world.note({GameEvent::MOVES_LEFT_CHANGE, GameEvent::TRYING_MATCH, ScoreEvent::SCORE_UPDATE, ScoreEvent::TASKS_UPDATE,
                    TutorialEvent::CLOSE_TUTORIAL, GameEvent::TASK_COMPLETE, GameEvent::BOARD_STABLE, TutorialEvent::TRIGGER_TUTORIAL,
                    GameEvent::ENDING_INITIATED, GameEvent::FINAL_EXPLOSION_BEGIN, "movesConvertedToBombs", GameEvent::FINAL_EXPLOSION_END,
                    GameEvent::END_GAME});
    }

    void play() {
        ASSERT_TRUE(world.game().board()->swap({0, 2}, {0, 3}));
        while (world.game().started && world.game().attempt()->rest() != board::Rest::yourMove && frames < 60 * 60) { // two steps each
            world.game().stepBoard();
            world.game().stepBoard();
            world.game().endFrame();
            ++frames;
            world.run(1.0 / 30);
        }
        world.run(10); // the film of the end
    }

    LevelWorld world;
    int frames = 0;
};

TEST_F(LevelStory, IsToldInOneOrder) {
    play();
    std::vector<std::string> firsts;
    for (const std::string& type : world.story)
        if (std::ranges::find(firsts, type) == firsts.end())
            firsts.push_back(type);
    EXPECT_THAT(firsts, ElementsAreArray({GameEvent::MOVES_LEFT_CHANGE, ScoreEvent::SCORE_UPDATE, ScoreEvent::TASKS_UPDATE,
                                          TutorialEvent::CLOSE_TUTORIAL, GameEvent::TRYING_MATCH, GameEvent::TASK_COMPLETE,
                                          GameEvent::BOARD_STABLE, GameEvent::ENDING_INITIATED, GameEvent::FINAL_EXPLOSION_BEGIN,
                                          "movesConvertedToBombs", GameEvent::FINAL_EXPLOSION_END, GameEvent::END_GAME}));
}

TEST_F(LevelStory, OnlyABoardThatGoesOnAsksForALesson) {
    begin("30");
    play();
    ASSERT_GE(world.story.size(), 2u);
    EXPECT_EQ(world.story[world.story.size() - 2], GameEvent::BOARD_STABLE);
    EXPECT_EQ(world.story.back(), TutorialEvent::TRIGGER_TUTORIAL);
}

TEST_F(LevelStory, ARunningBoardIsHeardOfOnceAFrame) {
    play();
    EXPECT_LE(std::ranges::count(world.story, GameEvent::TRYING_MATCH), frames);
}

TEST_F(LevelStory, EachThingThatCountsIsToldByItself) {
    play();
    int collected = 0;
    for (std::size_t i = 0; i < world.story.size(); ++i) {
        if (world.story[i] != ScoreEvent::TASKS_UPDATE)
            continue;
        ++collected;
        EXPECT_EQ(world.story[i - 1], ScoreEvent::SCORE_UPDATE);
        EXPECT_EQ(world.story[i + 1], TutorialEvent::CLOSE_TUTORIAL);
    }
    EXPECT_EQ(collected, 3);
}

TEST_F(LevelStory, APieceIsCountedBeforeItsGoalIsSaidToBeDone) {
    int achieved = 0;
    Context::dispatcher().listen(GameEvent::TASK_COMPLETE, [&](Event&) { achieved = world.game().tasks[0]->achieved; });
    play();
    EXPECT_EQ(achieved, 3);
}

} // namespace
} // namespace olvara
