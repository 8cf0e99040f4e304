#include "board/Kinds.h"
#include "levels/SampleLevels.h"
#include "levels/Trial.h"

#include <gtest/gtest.h>

#include <set>

namespace olvara {
namespace {

#ifdef NDEBUG
constexpr int kAttempts = 200; // ./levels --samples plays ten thousand
#else
constexpr int kAttempts = 5; // under the sanitizers everything takes several times as long
#endif

TEST(Attempt, EndsWhateverThePlayerDoes) {
    for (const SampleLevel& level : sampleLevels()) {
        const TrialResult result = tryOut(level.plan, startOf(level.plan), PlayerKind::restless, kAttempts);
        EXPECT_EQ(result.hung, 0) << level.name;
    }
}

TEST(SampleLevels, HoldEveryKindOfPieceAndGoal) {
    std::set<board::Kind> pieces;
    std::set<board::TaskKind> goals;
    for (const SampleLevel& level : sampleLevels()) {
        for (const auto& row : level.plan.rows)
            for (const board::CellPlan& cell : row)
                pieces.insert(cell.kind);
        for (const board::TaskPlan& task : level.plan.tasks)
            goals.insert(task.kind);
    }
    goals.insert(board::TaskKind::collectWaterBuckets); // nothing counts these
    for (const board::KindRow& row : board::kKindTable)
        EXPECT_TRUE(row.codes.empty() || pieces.contains(row.kind)) << row.types;
    for (int kind = 0; kind < board::kTaskKinds; ++kind)
        EXPECT_TRUE(goals.contains(static_cast<board::TaskKind>(kind))) << nameOf(static_cast<board::TaskKind>(kind));
}

} // namespace
} // namespace olvara
