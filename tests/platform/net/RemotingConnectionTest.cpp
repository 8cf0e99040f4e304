#include "platform/net/RemotingConnection.h"
#include "platform/net/AmfPacket.h"
#include "tests/platform/net/Delivery.h"
#include "tests/platform/net/ScriptedServer.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

AmfPacket packetIn(const std::string& request) {
    const std::string body = request.substr(request.find("\r\n\r\n") + 4);
    return decodeAmfPacket({reinterpret_cast<const std::uint8_t*>(body.data()), body.size()});
}

// Answers a call with its own arguments: a result, or a fault for a target that begins with "Bad".
std::string echo(const std::string& request) {
    const auto message = packetIn(request).messages.at(0);
    const std::string end = message.target.starts_with("Bad") ? "/onStatus" : "/onResult";
    const Bytes answer = encodeAnswer({.headers = {}, .messages = {{message.response + end, "null", message.value}}});
    return answerWith({answer.begin(), answer.end()});
}

class RemotingConnectionTest : public ::testing::Test {
protected:
    void SetUp() override {
        connection->listen("netStatus", [this](Event& event) { told.push_back(dynamic_cast<DataEvent&>(event).data["code"].toText()); });
    }
    void call(const char* target, std::vector<Value> arguments) {
        connection->call(
            target, std::move(arguments), [this](const Value& result) { told.push_back("result " + result[0].toText()); },
            [this](const Value& fault) { told.push_back("fault " + fault[0].toText()); });
    }

    std::unique_ptr<Http> http = makeHttp();
    Ref<RemotingConnection> connection = make<RemotingConnection>(*http);
    std::vector<std::string> told;
};

TEST_F(RemotingConnectionTest, AnswersReachTheirCalls) {
    ScriptedServer server(echo);
    connection->connect(server.address("/gateway"));
    connection->setHeader("userData", Value::object({{"userId", "1"}}));
    connection->setHeader("userData", Value::object({{"userId", "2"}}));
    call("LivesService.getLives", {});
    ASSERT_TRUE(deliverAll(*http));
    call("BadService.spin", {true, 2});
    ASSERT_TRUE(deliverAll(*http));
    EXPECT_EQ(told, (std::vector<std::string>{"result ", "fault true"}));

    const AmfPacket first = packetIn(server.requests().at(0));
    ASSERT_EQ(first.headers.size(), 1u);
    EXPECT_EQ(first.headers[0].value["userId"], "2");
    EXPECT_EQ(first.messages.at(0).target, "LivesService.getLives");
    EXPECT_EQ(first.messages[0].response, "/1");
    EXPECT_EQ(first.messages[0].value, Value::list({nullptr}));
    EXPECT_EQ(packetIn(server.requests().at(1)).messages.at(0).value, Value::list({true, 2}));
}

TEST_F(RemotingConnectionTest, FailuresOnTheWayAreToldOnlyOnTheConnection) {
    ScriptedServer server([](const std::string& request) {
        return request.starts_with("POST /broken") ? answerWith("what?") : answerWith("", "500 Internal Server Error");
    });
    connection->connect(server.address("/gateway"));
    call("LivesService.getLives", {});
    ASSERT_TRUE(deliverAll(*http));
    connection->connect(server.address("/broken"));
    call("LivesService.getLives", {});
    ASSERT_TRUE(deliverAll(*http));
    EXPECT_EQ(told, (std::vector<std::string>{"callFailed", "badAnswer"}));
}

TEST_F(RemotingConnectionTest, LivesAsLongAsItsCallsUnlessClosed) {
    ScriptedServer server(echo);
    connection->connect(server.address("/gateway"));
    call("LivesService.getLives", {7});
    const Weak<RemotingConnection> forgotten(connection);
    connection = nullptr;
    ASSERT_TRUE(deliverAll(*http));
    EXPECT_EQ(told, std::vector<std::string>{"result 7"});
    EXPECT_FALSE(forgotten);

    connection = make<RemotingConnection>(*http);
    connection->connect(server.address("/gateway"));
    call("LivesService.getLives", {8});
    connection->close();
    EXPECT_EQ(http->waiting(), 0);
    ASSERT_TRUE(deliverUntil(*http, [&] { return server.requests().size() >= 1; }));
    EXPECT_EQ(told.size(), 1u);
}

} // namespace
} // namespace olvara
