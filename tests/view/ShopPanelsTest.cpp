#include "events/ProductEvent.h"
#include "model/ProductsModel.h"
#include "tests/view/PanelScene.h"
#include "view/panels/PaymentPanel.h"

namespace olvara {
namespace {

// A phone with a store, and the game's server that looks at its receipts.
class ShopPanelsTest : public PanelScene {
protected:
    void SetUp() override {
        PanelScene::SetUp();
        if (IsSkipped())
            return;
        PaymentPanel::PAYMENT_TIMEOUT = 30;
        server.set("receiptStatus", 800); // it grants everything
        Context::provide<ProductsModel>(make<ProductsModel>());
        Context::productsModel().loadProducts(data["PRODUCTS"]);
        player().setFacebookId(RemoteService::USERNAME); // whose receipts the server looks at
        player().loadUserData(decodeJson(R"({"coins": 50, "cash": 500, "activeOlvara": 1})"));
        settle();
    }
    void TearDown() override {
        PaymentPanel::PAYMENT_TIMEOUT = 0;
        SetupMap::IS_BUYER = false;
        PanelScene::TearDown();
    }
    void settle() { // the store and the server have answered
        run(0.2);
        wait();
        run(0.5);
    }
};

TEST_F(ShopPanelsTest, DiamondsArriveOnceThePaymentIsChecked) {
    open("addCurrencyPanel", "coins");
    tap("CurrencyItem.1002.buyButton");
    settle();
    EXPECT_EQ(player().coins(), 50 + 55);
    EXPECT_FALSE(isOpen("addCurrencyPanel"));

    open("addCurrencyPanel", "coins"); // the store still holds the last one
    tap("CurrencyItem.1002.buyButton");
    settle();
    settle();
    EXPECT_EQ(player().coins(), 50 + 2 * 55);
}

TEST_F(ShopPanelsTest, WhoseReceiptCanNotBeCheckedGetsTheDiamondsLaterAndPaysOnce) {
    open("addCurrencyPanel", "coins");
    const std::string address = std::exchange(SetupMap::API_PATH, "http://127.0.0.1:1/");
    tap("CurrencyItem.1002.buyButton");
    settle();
    EXPECT_EQ(player().coins(), 50);
    EXPECT_TRUE(isOpen("serverErrorAlert"));

    SetupMap::API_PATH = address;
    Context::popUpManager().closeAllPanels();
    run(1);
    open("addCurrencyPanel", "coins");
    settle();
    EXPECT_EQ(player().coins(), 50 + 55);
}

TEST_F(ShopPanelsTest, ARefusalCostsNothingAndThePanelCanBeUsedAgain) {
    open("addCurrencyPanel", "coins");
    phone().choose("billing", "cancelled");
    tap("CurrencyItem.1001.buyButton");
    settle();
    EXPECT_EQ(player().coins(), 50);
    phone().choose("billing", "purchased");
    tap("CurrencyItem.1001.buyButton");
    settle();
    EXPECT_EQ(player().coins(), 75);
}

TEST_F(ShopPanelsTest, ASilentStoreLetsThePlayerGoAndALateSuccessStillCounts) {
    open("addCurrencyPanel", "coins");
    phone().choose("billing", "deferred");
    tap("CurrencyItem.1001.buyButton");
    run(1);
    tap("AddCurrencyPanel.closeButton");
    EXPECT_TRUE(isOpen("addCurrencyPanel"));
    run(31);
    tap("AddCurrencyPanel.closeButton");
    run(1);
    EXPECT_FALSE(isOpen("addCurrencyPanel"));

    const Value purchase = Value::object({{"productId", "diamonds1"}, {"state", "purchased"}, {"data", R"({"orderId": "LATE-1"})"}});
    phone().billing().dispatch("purchasesUpdated", Value::list({purchase}));
    settle();
    EXPECT_EQ(player().coins(), 75);
    phone().billing().dispatch("purchasesUpdated", Value::list({purchase})); // told twice
    settle();
    EXPECT_EQ(player().coins(), 75);
}

TEST_F(ShopPanelsTest, LivesAreRefilledForDiamondsAndTheLevelGoesOn) {
    Context::livesModel().loadLives(decodeJson(R"({"lives": 0, "lifeSlots": 5})"));
    player().pendingLevelStart = true;
    player().pendingLevelNo = 3;
    open("addLivesPanel");
    tap("AddLivesPanel.buyButton");
    run(1);
    EXPECT_EQ(Context::livesModel().fullLives(), 5);
    EXPECT_EQ(player().coins(), 38);
    EXPECT_TRUE(isOpen("levelStartPanel"));
}

TEST_F(ShopPanelsTest, APackageOfBoostersIsSoldOrTheShopForDiamondsOpens) {
    const Value request = Value::object({{"helper", HelpersModel::STRIPES}});
    const int had = Context::helpersModel().getAmount(HelpersModel::STRIPES);
    player().user()->coins = 0;
    open("purchasePanel", request);
    tap("PurchasePanel.buyButton");
    run(1);
    EXPECT_TRUE(isOpen("addCurrencyPanel"));
    tap("AddCurrencyPanel.closeButton");
    run(1);
    player().alterCoins(100);
    tap("PurchasePanel.buyButton");
    run(1);
    EXPECT_FALSE(isOpen("purchasePanel"));
    EXPECT_GT(Context::helpersModel().getAmount(HelpersModel::STRIPES), had);
    EXPECT_LT(player().coins(), 100);
}

} // namespace
} // namespace olvara
