#include "board/Attempt.h"
#include "levels/SampleLevels.h"
#include "levels/Trial.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace olvara::board {
namespace {

// A small level for each family of obstacles: whoever plays on, however badly, gets rid of them in the end, and the board rests
// after every move.
TEST(Obstacles, EachFamilyCanBeCleared) {
    struct Case {
        const char* layout; // the middle of a board of seven columns
        TaskKind task;
        int amount;
    };
    const Case cases[] = {
        {"o o = ~ = o o", TaskKind::collectCrates, 3},         {"o s $ o # s o", TaskKind::collectStones, 4},
        {"o V1 o V2 o V o", TaskKind::collectCages, 3},        {"o v o o o v o", TaskKind::collectCages, 2},
        {"o o T o T o o", TaskKind::collectTortoise, 2},       {"o n o o o n o", TaskKind::collectTortoise, 3},
        {"o o c c o o o", TaskKind::collectSpiderwebs, 2},     {"o o f o f o o", TaskKind::collectToadstools, 8},
        {"o o M o o M o", TaskKind::collectMoles, 2},          {"o o/ oX o oX o/ o", TaskKind::collectLocks, 3},
        {"o o* o* o o* o* o", TaskKind::collectIces, 3},       {"o h o h o h o", TaskKind::collectChickens, 1},
        {"o k1:3 o o o k2:3 o", TaskKind::collectCBaskets, 2}, {"oj oJ oj oj oJ oj o", TaskKind::collectJellies, 6},
        {"od oD od od oD od o", TaskKind::collectSlimes, 6},   {"ou o ou o ou o ou", TaskKind::collectLadybugs, 4},
    };
    for (const Case& one : cases) {
        const std::string open = "o o o o o o o,o o o o o o o,o o o o o o o";
        BoardPlan plan = levelOf(open + "," + one.layout + "," + open);
        plan.tasks = {task(one.task, one.amount)};
        const TrialResult result = tryOut(plan, {.moves = 150}, PlayerKind::careless, 10);
        EXPECT_EQ(result.hung, 0) << one.layout;
        EXPECT_GT(result.won, 0) << one.layout;
    }
}

// What is told of a move comes in the order in which players see it.
TEST(Obstacles, TheNewsOfAMoveTellAStory) {
    BoardPlan plan = levelOf(kNineByNine);
    plan.tasks = {collect(1, 999)};
    Attempt attempt(plan, {.moves = 20}, 3);
    attempt.begin();
    attempt.keepNews(true);
    const Move move = attempt.moves().front();
    ASSERT_TRUE(attempt.swap(move.from, move.to));
    attempt.runUntilQuiet();
    const std::vector<News> news = attempt.takeNews();
    const auto first = [&](auto&& isIt) { return std::ranges::find_if(news, isIt) - news.begin(); };
    const auto moved = [&](Motion motion) {
        return first([=](const News& one) { return std::holds_alternative<Moved>(one) && std::get<Moved>(one).motion == motion; });
    };
    const auto counted = first([](const News& one) { return std::holds_alternative<MovesTold>(one); });
    const auto gone = first([](const News& one) { return std::holds_alternative<Gone>(one); });
    const auto entered = first([](const News& one) { return std::holds_alternative<Appeared>(one); });
    const auto stable =
        first([](const News& one) { return std::holds_alternative<Cue>(one) && std::get<Cue>(one).what == CueKind::stable; });
    EXPECT_LT(counted, moved(Motion::swap));
    EXPECT_LT(moved(Motion::swap), gone);
    EXPECT_LT(gone, entered);
    EXPECT_LT(entered, stable);
    EXPECT_LT(stable, std::ssize(news));
}

} // namespace
} // namespace olvara::board
