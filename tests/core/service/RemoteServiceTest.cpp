#include "core/service/RemoteService.h"

#include "tests/core/service/ServiceTest.h"

namespace olvara {
namespace {

using testing::ElementsAre;

class RemoteServiceTest : public ServiceTest {
protected:
    // What a call comes to: the texts "result" or "fault" and what came with them.
    AsyncToken::Handler note(const std::string& what) {
        return [this, what](const Value& data) { told.push_back(Value::list({what, data})); };
    }
    std::vector<Value> told;
};

TEST_F(RemoteServiceTest, AnswersTheOneWhoCalled) {
    AsyncToken::watch(make<RemoteService>("LivesService")->call("getLives"), note("result"), note("fault"));
    AsyncToken::watch(make<RemoteService>("LivesService")->call("removeLife"), note("result"), note("fault"));
    EXPECT_TRUE(told.empty()) << "never inside the call";
    wait();
    EXPECT_THAT(newCalls(), testing::UnorderedElementsAre("LivesService.getLives", "LivesService.removeLife"));
    EXPECT_EQ(told.size(), 2u);
    for (const Value& one : told)
        EXPECT_EQ(one[0], Value("result"));
    EXPECT_EQ(server.record(RemoteService::USERNAME)->lives, 4);
    EXPECT_TRUE(errors.empty());
}

TEST_F(RemoteServiceTest, SaysWithEachCallWhoPlaysNow) {
    const std::string password = std::exchange(RemoteService::PASSWORD, "wrong");
    const auto service = make<RemoteService>("LivesService");
    AsyncToken::watch(service->call("getLives"), note("result"), note("fault"));
    wait();
    RemoteService::PASSWORD = password;
    AsyncToken::watch(service->call("getLives"), note("result"), note("fault"));
    wait();
    ASSERT_EQ(told.size(), 2u);
    EXPECT_EQ(told[0], Value::list({"fault", Value::object({{"status", "error"}, {"message", "login"}})}));
    EXPECT_EQ(told[1][0], Value("result"));
}

// Whatever goes wrong, the caller hears of it once, and so does the bus.
TEST_F(RemoteServiceTest, TellsEveryKindOfFailure) {
    for (const char* kind : {"error", "fault", "500", "garbage", "drop"}) {
        server.set("fail", Value::object({{"LivesService.getLives", Value::list({kind, 1})}}));
        told.clear();
        errors.clear();
        AsyncToken::watch(make<RemoteService>("LivesService")->call("getLives"), note("result"), note("fault"));
        wait();
        ASSERT_EQ(told.size(), 1u) << kind;
        EXPECT_EQ(told[0][0], Value("fault")) << kind;
        EXPECT_THAT(errors, ElementsAre("serviceCallError")) << kind;
    }
}

TEST_F(RemoteServiceTest, AFailureOnTheWayCountsForTheLatestCallThatWaits) {
    server.set("fail", Value::object({{"LivesService.removeLife", Value::list({"500", 2})}}));
    server.set("delay", Value::object({{"LivesService.removeLife", 0.2}}));
    const auto service = make<RemoteService>("LivesService");
    AsyncToken::watch(service->call("removeLife"), note("first"), note("first failed"));
    AsyncToken::watch(service->call("removeLife"), note("second"), note("second failed"));
    wait();
    ASSERT_EQ(told.size(), 1u);
    EXPECT_EQ(told[0][0], Value("second failed"));
    EXPECT_EQ(errors.size(), 2u);
}

TEST_F(RemoteServiceTest, IsSilentOnceDisposed) {
    const auto service = make<RemoteService>("LivesService");
    AsyncToken::watch(service->call("getLives"), note("result"), note("fault"));
    service->dispose();
    wait();
    EXPECT_TRUE(told.empty());
}

TEST(AsyncToken, TellsEverybodyInTheirOrder) {
    std::string told;
    const auto note = [&told](const char* text) { return [&told, text](const Value&) { told += text; }; };

    auto token = AsyncToken::multiWatch(make<AsyncToken>(), {note("a"), note("b")}, {note("x")});
    token->applyResult(5);
    EXPECT_EQ(token->result(), Value(5));
    token->applyFault({});
    EXPECT_EQ(told, "abx");

    told.clear();
    token = AsyncToken::multiWatch(make<AsyncToken>(), {nullptr}, {note("x"), note("y")});
    token->applyResult({});
    token->applyFault({});
    EXPECT_EQ(told, "x") << "a fault handler without its result handler is not attached";
}

} // namespace
} // namespace olvara
