#include "view/game/LevelSpaces.h"

#include "controller/Context.h"
#include "tests/model/LevelWorld.h"
#include "view/bars/level/TopBar.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

TEST(LevelSpaces, NothingLiesOverTheBoardOnAnyPhone) {
    LevelWorld world;
    constexpr int kPhones[][2]{{1366, 768}, {1664, 768}, {1024, 768}, {768, 1366}, {768, 1664}, {768, 1024}};
    constexpr double kFingertip = 60;
    ASSERT_TRUE(Context::isPhone());
    constexpr double kSign = TopBar::PHONE_SCALE;
    constexpr Rectangle moves{24 * kSign, 8 * kSign, 180 * kSign, 100 * kSign};
    for (const auto& [width, height] : kPhones) {
        AlignUtil::STAGE_WIDTH = width;
        AlignUtil::STAGE_HEIGHT = height;
        const Rectangle stage{0, 0, static_cast<double>(width), static_cast<double>(height)}, board = LevelSpaces::board();
        const auto expectFree = [&](const Rectangle& space, const char* what) {
            EXPECT_TRUE(space.intersectedWith(board).empty()) << what << " on " << width << " x " << height;
            EXPECT_NEAR(space.intersectedWith(stage).width, space.width, 1e-6) << what << " on " << width << " x " << height;
            EXPECT_NEAR(space.intersectedWith(stage).height, space.height, 1e-6) << what << " on " << width << " x " << height;
            EXPECT_GT(std::min(space.width, space.height), kFingertip) << what << " on " << width << " x " << height;
        };
        EXPECT_EQ(board.intersectedWith(stage), board);
        EXPECT_GT(board.width, 0.55 * std::min(width, height));
        expectFree(LevelSpaces::boosters(), "boosters");
        for (int places = 1; places <= 3; ++places)
            for (int place = 0; place < places; ++place) {
                const Rectangle room = LevelSpaces::friendAt(place, places);
                expectFree(room, "a friend");
                EXPECT_TRUE(room.intersectedWith(moves).empty()) << "friend " << place << " on " << width << " x " << height;
            }
    }
}

} // namespace
} // namespace olvara
