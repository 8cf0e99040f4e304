#include "levels/SampleLevels.h"
#include "levels/Trial.h"

#include <gtest/gtest.h>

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

} // namespace
} // namespace olvara
