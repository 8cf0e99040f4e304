#include "core/managers/ScreensManager.h"

#include "tests/support/TestApplication.h"

#include <gtest/gtest.h>

#include <limits>

namespace olvara {
namespace {

constexpr double kAtOnce = std::numeric_limits<double>::quiet_NaN();

class Screens : public testing::Test {
protected:
    void SetUp() override {
        screens->mode = ScreensManager::DISPLAY_LIST_MODE;
        screens->registerScreen("hub", hub);
        screens->registerScreen("level", level);
        screens->push("hub");
    }

    bool isShown(const Ref<Screen>& screen) const { return layers->contains(screen.get(), LayersManager::SCREENS_LAYER); }

    TestApplication test;
    Ref<Container> root = make<Container>();
    Ref<LayersManager> layers = make<LayersManager>(root);
    Ref<ScreensManager> screens = make<ScreensManager>(layers, LayersManager::SCREENS_LAYER);
    Ref<Screen> hub = make<Screen>(), level = make<Screen>();
};

TEST(Layers, AnObjectIsInOneOfThemAndMovesStepByStep) {
    const auto layers = make<LayersManager>(make<Container>());
    const auto below = make<Container>(), above = make<Container>(), inside = make<Container>();
    below->addChild(inside);
    layers->addChild(below, LayersManager::PANELS_LAYER);
    layers->addChild(above, LayersManager::PANELS_LAYER);
    layers->sendBackwards(below.get(), LayersManager::PANELS_LAYER);
    EXPECT_EQ(layers->getChildIndex(below.get(), LayersManager::PANELS_LAYER), 0) << "it is the lowest already";
    layers->bringForwards(below.get(), LayersManager::PANELS_LAYER);
    EXPECT_EQ(layers->getChildAt(1, LayersManager::PANELS_LAYER), below);
    EXPECT_EQ(layers->getChildLayer(inside.get()), LayersManager::PANELS_LAYER);

    layers->addChild(below, LayersManager::TOP_LAYER);
    EXPECT_EQ(layers->getChildIndex(below.get(), LayersManager::PANELS_LAYER), -1);
    EXPECT_EQ(layers->numChildren(LayersManager::TOP_LAYER), 1);
    layers->addChild(below, 7);
    EXPECT_EQ(layers->getChildIndex(below.get(), 7), -2);
    EXPECT_EQ(layers->getChildLayer(below.get()), LayersManager::TOP_LAYER);
}

TEST_F(Screens, TheOldOneGoesAtOnceOnTheNextTickOrAfterItsDelay) {
    screens->push("level", {}, false, kAtOnce);
    EXPECT_FALSE(isShown(hub));

    screens->push("hub");
    EXPECT_TRUE(isShown(level));
    test.run(0.05);
    EXPECT_FALSE(isShown(level));

    screens->push("level", {}, false, 2);
    test.run(1.9);
    EXPECT_TRUE(isShown(hub));
    EXPECT_FALSE(hub->touchable()) << "a tap beside the board would open something of the hub";
    test.run(0.2);
    EXPECT_FALSE(isShown(hub));
    EXPECT_EQ(screens->currentScreenName(), "level");
    screens->push("hub");
    EXPECT_TRUE(hub->touchable());
}

TEST_F(Screens, GoingBackShowsTheOneBefore) {
    screens->push("level");
    screens->pop();
    test.run(0.1);
    EXPECT_EQ(screens->currentScreenName(), "hub");
    EXPECT_TRUE(isShown(hub));
    EXPECT_FALSE(isShown(level));

    screens->pop();
    EXPECT_EQ(screens->currentScreenName(), "hub") << "the last one stays";
    screens->pop();
    EXPECT_TRUE(isShown(hub));
}

TEST_F(Screens, AnUnknownNameLeavesNoScreen) {
    screens->push("nowhere", {}, false, kAtOnce);
    EXPECT_FALSE(isShown(hub));
    EXPECT_FALSE(screens->currentScreen());
}

TEST_F(Screens, AFadedScreenIsVisibleAgainLater) {
    screens->push("level", {}, true, kAtOnce);
    test.run(1);
    screens->push("hub", {}, false, kAtOnce);
    EXPECT_EQ(hub->alpha(), 1);
}

} // namespace
} // namespace olvara
