#include "controller/AboveController.h"
#include "controller/Analytics.h"
#include "events/ProductEvent.h"
#include "tests/controller/CallsScene.h"
#include "tests/platform/net/ScriptedServer.h"

namespace olvara {
namespace {

using testing::ElementsAre;

class CallsMapTest : public CallsScene {};

TEST_F(CallsMapTest, TheFirstCallSaysWhoComesAndFromWhere) {
    const auto ignore = [](const std::string&) {};
    calls().initMobiGuest(ignore, {});
    wait();
    logInToNetwork();
    calls().initMobi(ignore, {});
    wait();
    const std::string phone = R"("os":"Android 13","manufacturer":"Samsung","model":"SM-G990B")";
    const auto came = newCalls();
    ASSERT_EQ(came.size(), 3u);
    EXPECT_EQ(decodeJson(came[0].substr(15))["userId"], Value(""));
    EXPECT_EQ(decodeJson(came[1].substr(15)),
              decodeJson(R"({"userId":"9000000001","is_limit_ad_tracking_enabled":"false","platform":"android","ver":"v7.0",
                             "mac":"02:00:00:4F:4C:01","hash":"right",)" +
                         phone + "}"));
    EXPECT_EQ(decodeJson(came[2].substr(10)), decodeJson(R"({"userId":"100000000099","is_limit_ad_tracking_enabled":"false",
                                                             "platform":"android","ver":"v7.0","hash":"right",)" +
                                                         phone + "}"));
}

TEST_F(CallsMapTest, AGuestIsMergedIntoTheAccountOfTheNetwork) {
    Value answer;
    logInToNetwork();
    calls().mergeGuestToFB("9000000001", [&](const std::string& text) { answer = decodeJson(text); }, {});
    wait();
    EXPECT_EQ(answer["mergeStatus"], Value(700));
    EXPECT_TRUE(server.record("100000000099"));
}

TEST_F(CallsMapTest, ReceiptsGoToTheirStoresCheck) {
    const ScriptedServer store([](const std::string&) { return answerWith("{}"); });
    SetupMap::API_PATH = store.address("/api/");
    const Value product = Value::object({{"id", "1004"}, {"currency", "$"}});
    const Value payment = decodeJson(R"({"orderId": "ORD-1", "receipt": "R", "userId": "A", "receiptId": "RA"})");
    const Value common = decodeJson(R"({"userId": "9000000001", "packageId": "1004", "currency": "$", "isGuest": "true"})");
    struct Row {
        const char* platform;
        const char* path;
        Value fields;
        const char* hash;
    };
    const Row rows[] = {
        {"Android", "POST /api//verifyAndroidPayments ",
         decodeJson(R"({"platform": "Android", "orderId": "ORD-1", "receipt": "R", "signature": ""})"), "e9393f8daab5132a1aa09b719ee5636d"},
        {"iOS", "POST /api//verifyInAppiOSPayments ",
         decodeJson(R"({"platform": "iOS", "orderId": "ORD-1", "receipt": "R", "signature": ""})"), "49271a62ff0c9bcb8bbc71251c1c49ee"},
        {"Amazon", "POST /api//verifyAWSPayments ",
         decodeJson(R"({"platform": "aws", "awsuid": "A", "receipt": "RA", "sandbox": "false"})"), "dd3d787ef8cbf8842054818f8cdd5106"},
    };
    for (const auto& [platform, path, fields, hash] : rows) {
        calls().verifyPayment(product, payment, platform, {}, {});
        wait();
        const std::string request = store.requests().back();
        EXPECT_TRUE(request.starts_with(path)) << request;
        Value expected = fields.deepCopy();
        expected.set("hash", hash);
        for (const auto& [name, value] : common.entries())
            expected.set(name, value);
        EXPECT_EQ(formDecode(request.substr(request.find("\r\n\r\n") + 4)), expected) << platform;
    }
}

TEST_F(CallsMapTest, AGiftCountsOnceItsDialogIsDone) {
    logInToNetwork(RemoteService::USERNAME);
    std::vector<std::string> friends;
    for (int i = 0; i < 60; ++i)
        friends.push_back(std::to_string(100000000001 + i));
    Value cooling;
    aboveController.startLifeCooldown = [&](const Value& ids) { cooling = ids; };

    phone().choose("requestDialog", "cancelled");
    calls().sendGifts("smash", friends);
    wait();
    phone().choose("requestDialog", "completed");
    news();
    EXPECT_TRUE(cooling.isAbsent());

    calls().sendGifts("life", friends);
    wait();
    wait();
    const auto came = news();
    ASSERT_EQ(came.size(), 3u) << "the gift, and a batch with one call";
    for (const auto& received : came) {
        if (received.call == "/sendGift") {
            EXPECT_EQ(received.fields["dst_users"].size(), 50u);
            EXPECT_EQ(received.fields["payload"], decodeJson(R"({"gift": "life", "qty": 1})"));
        } else if (received.call == "FriendsService.sendLives") {
            EXPECT_EQ(received.fields.size(), 1u);
            EXPECT_EQ(received.fields[0].size(), 50u);
        }
    }
    EXPECT_EQ(cooling.size(), 50u);

    calls().sendGifts("smash", {"100000000001"});
    wait();
    EXPECT_EQ(news().size(), 1u) << "only lives are queued, too";
    EXPECT_EQ(cooling.size(), 1u);
    aboveController.startLifeCooldown = [](const Value&) {};
}

TEST_F(CallsMapTest, SharesWhatIsWorthIt) {
    newCalls();
    for (const int zone : {2, 6, 17, -1}) {
        calls().shareUnlockZone(zone);
        wait();
    }
    calls().shareHighscore("1", 5);
    calls().sharePicture({'J'});
    wait();
    EXPECT_THAT(newCalls(), ElementsAre(R"(share/unlock_zone {"id":"5","type":"zone"})", R"(share/unlock_zone {"id":"3","type":"zone"})"));

    logInToNetwork(RemoteService::USERNAME);
    EXPECT_FALSE(calls().hasPublishPermission());
    calls().setHasPublishPermission(true);
    EXPECT_TRUE(make<MobileCallsMap>()->hasPublishPermission()) << "in the next run, too";
    calls().shareHighscore("9000000001", 5);
    wait();
    calls().sharePicture({'J'});
    wait();
    EXPECT_THAT(newCalls(), ElementsAre(testing::HasSubstr("share/post_highscore"), testing::HasSubstr("/sharePicture")));
}

TEST_F(CallsMapTest, TellsTheServerWhatNeedsNoAnswer) {
    newCalls();
    calls().changeLocale("de");
    wait();
    calls().deleteApprequests(Value::list({"1", "2"}));
    wait();
    calls().startEndGame(5, 10);
    wait();
    int expires = 0;
    calls().setEndGameExpire(3, [&](int time) { expires = time; }, [] {});
    wait();
    calls().setPlacement("adCoins");
    wait();
    const auto aBatch = testing::HasSubstr("processCalls");
    EXPECT_THAT(newCalls(), ElementsAre(R"(/changeLocale {"isGuest":"true","lang_code":"de","uid":"9000000001"})",
                                        R"(/deleteApprequests {"requestIdsJSON":["1","2"]})", aBatch, "EndGameService.startEndGame [5,10]",
                                        "EndGameService.setEndGameExpire [3]", aBatch, R"(AdsService.setPlacement ["adCoins"])"));
    EXPECT_GT(expires, 1767225600);
}

TEST_F(CallsMapTest, OpensPagesAndMailsOnly) {
    calls().gotoURL("https://example.com/a?b=1", Value::object({{"c", "d e"}}));
    EXPECT_EQ(opened(), "https://example.com/a?b=1&c=d%20e");
    calls().gotoURL("file:///etc/passwd");
    EXPECT_EQ(opened(), "https://example.com/a?b=1&c=d%20e");

    SetupMap::CONTACT_US_MAIL = "help@example.com";
    calls().contactUs("A&bcc=x@example.com\n", "17");
    EXPECT_EQ(opened(), "mailto:help@example.com?subject=Mobile%20App%20feedback%20from%20"
                        "A%26bcc%3Dx%40example.com%0A%20%2817%29%20%5BAndroid%2013%2C%20Samsung%20SM-G990B%5D");
}

TEST_F(CallsMapTest, RatingAndInvitingNeedTheirServices) {
    const auto& system = dynamic_cast<DesktopSystem&>(phone().system());
    Analytics::AWS_INIT_ENDPOINT = "set";
    phone().choose("system", "unsupported");
    calls().rateGame();
    EXPECT_TRUE(Context::storageManager().userData()["awsStats"].isAbsent());
    phone().choose("system", "done");
    calls().rateGame();
    EXPECT_EQ(system.ratingsShown, 1);
    Analytics::AWS_INIT_ENDPOINT.clear();

    calls().inviteFriends({"1"}); // nobody is logged in to the network
    calls().likeMe();
    EXPECT_TRUE(std::exchange(CallsMap::hasLiked, false));
}

class WebCallsTest : public CallsScene {
protected:
    WebCallsTest() : CallsScene(Context::WEB_ENVIRONMENT, Value::object({{"page", "present"}})) {}
    StandInPage& page() { return dynamic_cast<StandInPage&>(phone().page()); }
    const Ref<CallsMap> web = make<CallsMap>();
};

TEST_F(WebCallsTest, ThePageInvitesFriendsAndSellsThings) {
    std::vector<std::string> events;
    Context::dispatcher().listen(ProductEvent::PAYMENT_SUCCESS,
                                 [&](Event& event) { events.push_back("bought " + dynamic_cast<ProductEvent&>(event).productId); });
    Context::dispatcher().listen(ProductEvent::PAYMENT_FAILED,
                                 [&](Event& event) { events.push_back("failed " + dynamic_cast<ProductEvent&>(event).failureCode); });
    int splits = 0;
    aboveController.takeBuyersMoves = [&](bool onlyAhead) { splits += onlyAhead; };
    web->registerCallbacks();
    web->inviteFriends(std::vector<std::string>(60, "1"));
    web->purchaseProduct("1004");
    EXPECT_EQ(page().calls[0].first, "page_invite_js");
    EXPECT_EQ(page().calls[0].second[0].size(), 50u);
    EXPECT_EQ(page().calls[1].second, Value::list({1004}));
    for (const int product : {1004, 1004, 0})
        page().callbacks["paymentsCallback"](Value::list({product}));
    EXPECT_THAT(events, ElementsAre("bought 1004", "bought 1004", "failed 0"));
    EXPECT_EQ(splits, 1) << "the first purchase makes a buyer";

    page().callbacks["likeCallback"](Value::list({true}));
    EXPECT_TRUE(CallsMap::hasLiked);
    CallsMap::hasLiked = SetupMap::IS_BUYER = false;
    aboveController.takeBuyersMoves = [](bool) {};
}

} // namespace
} // namespace olvara
