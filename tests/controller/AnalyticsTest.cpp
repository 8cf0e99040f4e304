#include "controller/Analytics.h"
#include "controller/AboveController.h"
#include "controller/StatsController.h"
#include "tests/controller/CallsScene.h"
#include "tests/platform/net/ScriptedServer.h"

namespace olvara {
namespace {

using testing::ElementsAre;

class AnalyticsTest : public CallsScene {
protected:
    explicit AnalyticsTest(const char* environment = Context::MOBILE_ENVIRONMENT, const Value& phone = {})
        : CallsScene(environment, phone) {
        Analytics::STATS_ENDPOINT = server.address() + "/stats";
        Analytics::AWS_INIT_ENDPOINT = server.address() + "/relayInit";
        Analytics::AWS_RELAY_ENDPOINT = server.address() + "/relay";
        Analytics::FUNNEL_ENDPOINT = server.address() + "/funnel";
        news();
    }
    ~AnalyticsTest() override {
        for (std::string* endpoint :
             {&Analytics::STATS_ENDPOINT, &Analytics::FUNNEL_ENDPOINT, &Analytics::AWS_INIT_ENDPOINT, &Analytics::AWS_RELAY_ENDPOINT,
              &Analytics::AWS_XPROMO_INIT_ENDPOINT, &Analytics::AWS_XPROMO_RELAY_ENDPOINT})
            endpoint->clear();
        aboveController.loopState = [] { return LoopState(); };
        SetupMap::FIRST_RUN_FOR_FUNNEL = Analytics::disableStartFunnels = false;
    }

    Value kept(const char* key) { return Context::storageManager().userData()[key]; }
    Value stats() { return kept("stats")[0]["items"]; }

    // The fields named, of a record.
    static Value some(const Value& record, const std::vector<const char*>& names) {
        Value part = Value::object();
        for (const char* name : names)
            if (record.has(name))
                part.set(name, record[name]);
        return part;
    }
};

TEST_F(AnalyticsTest, EachEventIsKeptInTwoForms) {
    const Value data = Value::object({{"level_id", 3}, {"uid", "somebody"}});
    Context::analytics().addStatsEvent("moves_delta", data);
    EXPECT_EQ(stats()[0]["type"], Value("moves_delta"));
    EXPECT_EQ(some(stats()[0]["data"], {"level_id", "gameId", "platform", "uid", "timestamp"}),
              decodeJson(R"({"level_id": 3, "gameId": "olvaragame", "platform": "guest_Android",
                             "uid": "9000000001", "timestamp": 1767225600})"));
    EXPECT_TRUE(data.has("session_id")) << "the sender's own record";
    EXPECT_EQ(some(kept("awsStats")[0], {"type", "level_id", "gameId", "platform", "uid", "isGuest"}),
              decodeJson(R"({"type": "moves_left", "level_id": 3, "gameId": "olvaragame_android", "platform": "guest_android",
                             "uid": "9000000001", "isGuest": true})"));

    Context::analytics().addStatsEvent("buyer_stats", Value::object());
    Context::analytics().addStatsEvent("free_coin_award", Value::object());
    EXPECT_EQ(stats().size(), 2u);
    EXPECT_EQ(kept("awsStats").size(), 2u);
}

TEST_F(AnalyticsTest, SendingEmptiesBothLists) {
    Context::analytics().addStatsEvent("ad", Value::object({{"ad_id", "adCoins"}}));
    Context::analytics().sendStatsEvents();
    EXPECT_TRUE(kept("stats").isAbsent() && kept("awsStats").isAbsent());
    Context::analytics().sendStatsEvents();
    wait();
    const auto came = news();
    ASSERT_EQ(came.size(), 2u);
    for (const auto& received : came) {
        const Value& data = received.fields["data"];
        if (received.call == "/stats") {
            EXPECT_EQ(data["data"][0]["items"][0]["data"]["ad_id"], Value("adCoins"));
            EXPECT_EQ(data["data"][1]["category"], Value("userStats"));
        } else {
            EXPECT_EQ(received.fields["hash"], Value("right"));
            EXPECT_EQ(data[0]["ad_id"], Value("adCoins"));
        }
    }
}

TEST_F(AnalyticsTest, NothingIsKeptForNobody) {
    Analytics::STATS_ENDPOINT.clear();
    Context::analytics().addStatsEvent("ad", Value::object());
    EXPECT_TRUE(kept("stats").isAbsent());
    EXPECT_EQ(kept("awsStats").size(), 1u);
    Analytics::AWS_INIT_ENDPOINT.clear();
    Context::analytics().addStatsEvent("ad", Value::object());
    Context::analytics().sendStatsEvents();
    EXPECT_EQ(kept("awsStats").size(), 1u);
}

TEST_F(AnalyticsTest, TheRelayLearnsThePlaceInTheRoundsAfterTheLastLevel) {
    aboveController.loopState = [] { return LoopState{true, 2, 4, 1, 10, 7, -1}; };
    Context::analytics().addStatsEvent("level_fail", Value::object({{"attempt_number", 9}}));
    Context::analytics().addStatsEvent("ad", Value::object());
    EXPECT_EQ(some(kept("awsStats")[0], {"event_type", "event_id", "event_step", "maxLevel", "attempt_number"}),
              decodeJson(R"({"event_type": "endgame", "event_id": "2", "event_step": "4", "maxLevel": 0, "attempt_number": 2})"));
    EXPECT_FALSE(kept("awsStats")[1].has("event_type"));
    EXPECT_FALSE(stats()[0]["data"].has("event_type"));

    StatsController controller;
    controller.specialEventsStat("start", false);
    EXPECT_EQ(some(stats()[2]["data"], {"action", "event_id", "expiry_timestamp", "total_levels", "num_levels_left", "set_num"}),
              decodeJson(R"({"action": "start", "event_id": "2", "expiry_timestamp": null, "total_levels": 10,
                             "num_levels_left": 7, "set_num": 2})"));
    controller.awardStat("coins", 0, "level_won", StatsController::STATS_CURRENCY_TYPE_SOFT);
    controller.awardStat("coins", 5, "level_won", StatsController::STATS_CURRENCY_TYPE_SOFT);
    EXPECT_EQ(stats().size(), 4u);
}

TEST_F(AnalyticsTest, StepsAreToldOnceAndOnlyOfNewPlayers) {
    const auto told = [&](const std::string& step, bool isPayment = false, const std::string& endpoint = {}) {
        Context::analytics().funnel(step, isPayment, endpoint);
        wait();
        return news().size() == 1;
    };
    EXPECT_FALSE(told("showProgressBar"));
    EXPECT_TRUE(told("vip_sale_panel_open", true));
    EXPECT_TRUE(told("vip_sale_panel_open", true));
    EXPECT_TRUE(told("funnelInit", false, server.address() + "/funnel"));

    SetupMap::FIRST_RUN_FOR_FUNNEL = true;
    EXPECT_TRUE(told("showProgressBar"));
    EXPECT_FALSE(told("showProgressBar"));
    EXPECT_FALSE(told("funnelInit"));
    Analytics::disableStartFunnels = true;
    EXPECT_FALSE(told("binDlStart"));
    EXPECT_TRUE(told("loadedFBUserData"));
}

TEST_F(AnalyticsTest, AStepSaysWhereAndWhen) {
    Analytics::generatePaymentSessionId();
    Context::analytics().funnel("get_coins_panel_open", true);
    wait();
    const auto came = news();
    ASSERT_EQ(came.size(), 1u);
    EXPECT_EQ(came[0].fields["hash"], Value("right"));
    EXPECT_EQ(came[0].fields["data"], Value::list({Value::object({{"experiment_id", ""},
                                                                  {"gameId", "olvaragame_android"},
                                                                  {"session_id", Analytics::SESSION_ID},
                                                                  {"timestamp", 1767225600},
                                                                  {"uid", "9000000001"},
                                                                  {"type", "funnel"},
                                                                  {"step_id", "get_coins_panel_open"},
                                                                  {"app_version", SetupMap::BUILD_VERSION},
                                                                  {"funnel_session_id", Analytics::PAYMENT_SESSION_ID},
                                                                  {"subtype", "payment_panel"},
                                                                  {"unique_device_id", "olvara-phone-1"}})}));
}

TEST_F(AnalyticsTest, OtherGamesPicturesHaveTheirOwnRelay) {
    Context::analytics().addAWSPromoStatsEvent(Value::object());
    EXPECT_TRUE(kept("awsPromoStats").isAbsent());
    Analytics::AWS_XPROMO_INIT_ENDPOINT = "set";
    Analytics::AWS_XPROMO_RELAY_ENDPOINT = server.address() + "/xpromo";
    Context::analytics().addAWSPromoStatsEvent(Value::object({{"dst_game", "other"}}));
    Context::analytics().sendAWSPromoStatsEvents();
    wait();
    const auto came = news();
    ASSERT_EQ(came.size(), 1u);
    EXPECT_EQ(came[0].fields["hash"], Value("right"));
    EXPECT_EQ(some(came[0].fields["data"][0], {"dst_game", "src_platform", "type", "session_hash"}),
              decodeJson(R"({"dst_game": "other", "src_platform": "guest_android", "type": "xpromo_stats"})"));
}

class WebAnalyticsTest : public AnalyticsTest {
protected:
    WebAnalyticsTest() : AnalyticsTest(Context::WEB_ENVIRONMENT, Value::object({{"page", "present"}})) {
        Analytics::IS_BROWSER_AWS_COMPAT = true;
    }
    ~WebAnalyticsTest() override { Analytics::IS_BROWSER_AWS_COMPAT = false; }
};

TEST_F(WebAnalyticsTest, ThePagePostsWithItsOwnRights) {
    int asked = 0;
    const std::string soonOver = std::to_string(1767225600 + 3600);
    const ScriptedServer rights([&](const std::string&) {
        ++asked;
        return answerWith(R"({"AccessKeyId": "A", "SecretAccessKey": "B", "SessionToken": "C", "Expiration": )" + soonOver + "}");
    });
    Analytics::AWS_INIT_ENDPOINT = rights.address();
    const auto web = make<Analytics>();
    web->initAWSStats();
    wait();
    web->addAWSStatsEvent("ad", Value::object());
    web->sendAWSStatsEvents();
    auto& page = dynamic_cast<StandInPage&>(phone().page());
    ASSERT_EQ(page.calls.size(), 1u);
    EXPECT_EQ(page.calls[0].first, "postToRelay");
    EXPECT_EQ(page.calls[0].second[2], Value("C"));
    EXPECT_EQ(decodeJson(page.calls[0].second[3].textView())[0]["platform"], Value("guest_desktop"));

    shell.run(59);
    EXPECT_EQ(asked, 1) << "not at once, however soon the rights end";
    shell.run(2);
    EXPECT_EQ(asked, 2);
}

} // namespace
} // namespace olvara
