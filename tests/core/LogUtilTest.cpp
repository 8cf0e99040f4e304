#include "core/utils/LogUtil.h"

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
    const TestApplication test;
    std::vector<Value> sent;
    LogUtil::sendWith([&sent](const std::string& address, const Value& fields) {
        EXPECT_EQ(address, "https://logs.example/");
        sent.push_back(fields);
    });
    const auto log = [](const char* type) { LogUtil::logRemotely(Value::object({{"type", type}}), "17", true); };
    log("Uncaught Error");
    LogUtil::REMOTE_LOGGING_ENDPOINT = "https://logs.example/";
    LogUtil::REMOTE_ERRORS_FILTER = Value::list({"OLVARA:"});
    log("OLVARA: UserService.addItem");
    log("Uncaught Error");
    LogUtil::sendWith({});
    LogUtil::REMOTE_LOGGING_ENDPOINT.clear();
    LogUtil::REMOTE_ERRORS_FILTER = {};

    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0], Value::object({{"log", R"({"type":"Uncaught Error"})"}, {"userId", "17"}, {"platform", "Android"}}));
}

} // namespace
} // namespace olvara
