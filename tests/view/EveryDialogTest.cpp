#include "tests/view/PanelScene.h"

#include "core/events/ScreenEvent.h"

namespace olvara {
namespace {

// What every dialog has to stand: the phone is turned while it opens, while it stands and while it closes.
class EveryDialogTest : public PanelScene {
protected:
    void turnPhone() {
        std::swap(AlignUtil::STAGE_WIDTH, AlignUtil::STAGE_HEIGHT);
        shell.layer->stage().setStageSize(AlignUtil::STAGE_WIDTH, AlignUtil::STAGE_HEIGHT);
        Context::root().dispatch(make<ScreenEvent>(ScreenEvent::RESIZE));
    }
};

TEST_F(EveryDialogTest, ThePhoneCanBeTurnedAtAnyMoment) {
    const Value won = decodeJson(R"({"levelNo": 2, "ending": "endSuccess", "stars": 1, "oldStars": 0, "movesBonus": 7})");
    const Value lost = decodeJson(R"({"levelNo": 2, "ending": "endMovesOut"})");
    const std::pair<const char*, Value> dialogs[] = {{"levelStartPanel", 5},
                                                     {"levelEndPanel", won},
                                                     {"outOfMovesAlert", {}},
                                                     {"exitGameAlert", {}},
                                                     {"noPossibleMovesAlert", {}},
                                                     {"noCurrencyAlert", "coins"},
                                                     {"noLivesAlert", {}},
                                                     {"pausedGameAlert", {}},
                                                     {"giftsPanel", {}},
                                                     {"sendLivesPanel", {}},
                                                     {"inviteFriendsPanel", {}},
                                                     {"ratePanel", {}},
                                                     {"likePanel", {}},
                                                     {"sharePanel", Value::object()},
                                                     {"picturePanel", Value::object()},
                                                     {"passedFriendPanel", Value::object()},
                                                     {"levelStartPanelEgl", {}},
                                                     {"levelEndPanelEgl", lost},
                                                     {"rewardPanelEgl", {}}};
    setStars(2, 1);
    const int before = player().cash();
    std::size_t objects = 0; // after the first round
    for (const double moment : {0.75, 1.5}) {
        for (const auto& [name, initObj] : dialogs) {
            ask(name, initObj);
            run(moment);
            turnPhone();
            run(0.5);
            const auto panel = as<Panel>(find(name));
            ASSERT_TRUE(panel) << name;
            EXPECT_TRUE(AlignUtil::stageRect().contains(panel->bounds().centre())) << name;
            panel->close();
            run(0.1);
            turnPhone();
            run(3);
            EXPECT_EQ(this->dialogs(), 0) << name;
            EXPECT_EQ(Context::popUpManager().lockingPanelsNo(), 0) << name;
        }
        if (objects != 0) {
            EXPECT_LT(Counted::aliveCount(), objects + 50) << "dialogs stay in memory";
        }
        objects = Counted::aliveCount();
    }
    EXPECT_EQ(player().cash() - before, 2 * 37) << "a level's reward, twice";
}

TEST_F(EveryDialogTest, InTheShopOneGoesOnWhereOneWas) {
    ask("storePanel");
    run(1);
    tap("StorePanel.plantsButton");
    tap("StoreItem.plant01");
    run(1);
    turnPhone();
    run(1);
    EXPECT_TRUE(isSeen("StorePanel.plantsButtonActive"));
    EXPECT_TRUE(isSeen("StorePurchasePanel.buyButton"));
    turnPhone();
    run(1);
    tap("StorePurchasePanel.buyButton");
    turnPhone(); // before it is bought
    run(1);
    EXPECT_FALSE(isOpen("storePanel"));
    turnPhone();
    EXPECT_EQ(player().scenes().getOwnedQuantity(*Context::storeModel().getStoreItemByType("plant01")), 1);
}

TEST_F(EveryDialogTest, WhatLiesAboveStaysAbove) {
    for (const char* below : {"levelStartPanel", "storePanel", "levelsPanel"}) {
        ask(below, 5);
        ask("noCurrencyAlert", "coins");
        run(1);
        for (int turn = 0; turn < 2; ++turn) {
            turnPhone();
            run(1);
            ASSERT_TRUE(find(below));
            const auto alert = find("noCurrencyAlert");
            EXPECT_EQ(alert->parent()->indexOf(alert.get()), alert->parent()->childCount() - 1) << below;
        }
        Context::popUpManager().closeAllPanels();
        run(1);
        EXPECT_EQ(Context::popUpManager().lockingPanelsNo(), 0) << below;
    }
}

TEST_F(EveryDialogTest, ARewardThatSetsOutAsThePhoneIsTurnedLeavesTheShopAboveItsBackdrop) {
    ask("storePanel");
    run(1);
    const auto fly = [](Event&) { Context::layersManager().addChildAt(make<Container>(), 0, LayersManager::PANELS_LAYER); };
    Context::dispatcher().listen(OpenPanelEvent::STORE_PANEL, fly);
    turnPhone();
    run(1);
    const auto shop = find("storePanel");
    EXPECT_EQ(shop->parent()->indexOf(shop.get()), shop->parent()->childCount() - 1);
}

TEST_F(EveryDialogTest, ATurnedShopStandsInItsPlaceAtOnceSoThatLessonsCanPointAtIt) {
    ask("storePanel");
    run(1);
    turnPhone();
    const Rectangle place = find("storePanel")->bounds();
    run(1);
    EXPECT_EQ(find("storePanel")->bounds(), place);
}

} // namespace
} // namespace olvara
