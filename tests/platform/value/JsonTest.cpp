#include "platform/value/Json.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace olvara {
namespace {

TEST(Json, ReadsAndWritesTheSameData) {
    const std::string text = R"({"z":[1,-2.5,null,true,"Αλφα \"\n"],"a":{},"large":3000000000,"list":[]})";
    const Value value = decodeJson(text);
    EXPECT_EQ(value["z"][1], -2.5);
    EXPECT_TRUE(value["z"][2].isNull());
    EXPECT_EQ(value["large"], 3e9);
    EXPECT_EQ(encodeJson(value), text);
}

TEST(Json, WritesWhatHasNoFormOfItsOwn) {
    Value data = Value::object({{"lives", 4.0}, {"absent", {}}, {"close", Value::callback({})}, {"bytes", Bytes{1}}});
    data.set("items", Value::list({Value(), 0.0 / 0.0, "\xff"}));
    EXPECT_EQ(encodeJson(data), "{\"lives\":4,\"items\":[null,null,\"\uFFFD\"]}");
}

TEST(Json, RefusesBrokenTextAndSaysWhere) {
    for (const char* text : {"", "{", "[1,]", "{\"a\":1", "[1] 2", "nul", "\"\xff\"", "{1:2}", "1e999"})
        EXPECT_THROW(decodeJson(text), DecodeError) << text;
    EXPECT_THROW(decodeJson(std::string(100000, '[')), DecodeError);
    try {
        decodeJson("{\"a\": ?}");
    } catch (const DecodeError& error) {
        EXPECT_NE(std::string(error.what()).find("column 7"), std::string::npos) << error.what();
    }
}

TEST(Json, RefusesToWriteWhatContainsItself) {
    Value list = Value::list();
    list.push(list);
    EXPECT_THROW(encodeJson(list), std::invalid_argument);
    list.resize(0);
}

} // namespace
} // namespace olvara
