#include "core/utils/LogUtil.h"

#include "tests/platform/net/ScriptedServer.h"
#include "tests/support/TestApplication.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

TEST(Logging, DumpsDataLevelByLevel) {
    EXPECT_EQ(LogUtil::dump({}), "null\n");
    EXPECT_EQ(LogUtil::dump(Value::list()), "object {\n}\n");
    EXPECT_EQ(LogUtil::dump(Value::object({{"a", 1}, {"dump", 2}, {"b", Value::object({{"c", "x"}})}})), "object {\n"
                                                                                                         "    a: 1\n"
                                                                                                         "    b: object {\n"
                                                                                                         "        c: x\n"
                                                                                                         "    }\n"
                                                                                                         "}\n");
    Value endless = Value::object();
    endless.set("self", endless);
    EXPECT_LT(LogUtil::dump(endless).size(), 100000u);
    endless.remove("self");
}

TEST(Logging, SendsWhatIsNoNoise) {
    TestApplication test;
    const ScriptedServer server([](const std::string&) { return answerWith("ok"); });
    const auto log = [&test](const char* type) {
        LogUtil::logRemotely(Value::object({{"type", type}}), "17", true);
        while (test.application.http().waiting() > 0)
            test.run(1.0 / 60);
    };
    log("Uncaught Error");
    LogUtil::REMOTE_LOGGING_ENDPOINT = server.address();
    LogUtil::REMOTE_ERRORS_FILTER = Value::list({"OLVARA:"});
    log("OLVARA: UserService.addItem");
    log("Uncaught Error");
    LogUtil::REMOTE_LOGGING_ENDPOINT.clear();
    LogUtil::REMOTE_ERRORS_FILTER = {};

    const std::vector<std::string> sent = server.requests();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(formDecode(sent[0].substr(sent[0].find("\r\n\r\n") + 4)),
              Value::object({{"log", R"({"type":"Uncaught Error"})"}, {"userId", "17"}, {"platform", "Android"}}));
}

} // namespace
} // namespace olvara
