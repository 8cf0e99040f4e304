#include "core/managers/ImagesPool.h"

#include "platform/display/Container.h"
#include "tests/support/TestApplication.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

TEST(ImagesPool, TakesBackImagesThatAreDisposedWithTheirContainer) {
    TestApplication test;
    const auto pool = make<ImagesPool>();
    const auto flight = make<Container>();
    const auto first = pool->getPooledImage("olvara/coin"), second = pool->getPooledImage("olvara/coin");
    flight->addChild(first);
    test.application.tweens().to(*first, 1, {{prop::alpha, 0}}); // goes on after the flight
    first->setPosition(10, 20);
    first->setScale(0.2);
    first->setAlpha(0);
    first->setVisible(false);
    flight->dispose();
    test.run(0.5);
    second->dispose();
    first->dispose(); // by whoever flew it, too

    const auto next = pool->getPooledImage("olvara/coin"), last = pool->getPooledImage("olvara/coin");
    EXPECT_EQ(next, second) << "the one that came back last";
    EXPECT_EQ(last, first);
    EXPECT_NE(pool->getPooledImage("olvara/coin"), first);
    EXPECT_NE(pool->getPooledImage("olvara/xp"), first);

    test.run(1);
    EXPECT_FALSE(first->disposed());
    EXPECT_EQ(first->position(), (Point{10, 20}));
    EXPECT_TRUE(first->visible() && first->alpha() == 1 && first->scaleX() == 1);
}

TEST(ImagesPool, LetsImagesGoForGood) {
    const TestApplication test;
    auto pool = make<ImagesPool>();
    const auto forced = pool->getPooledImage("olvara/xp"), orphan = pool->getPooledImage("olvara/xp");
    forced->forcedDispose();
    EXPECT_TRUE(forced->disposed());
    pool = nullptr;
    orphan->dispose();
    EXPECT_TRUE(orphan->disposed());
}

} // namespace
} // namespace olvara
