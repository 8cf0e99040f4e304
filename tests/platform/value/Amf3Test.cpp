#include "platform/value/Amf3.h"
#include "tests/platform/Hex.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace olvara {
namespace {

Value nested(int depth) {
    Value value = Value::list();
    while (--depth > 0)
        value = Value::list({value});
    return value;
}

TEST(Amf3, WritesEachKindOfValueInItsBytes) {
    const Value shared = Value::list({7});
    const struct {
        Value value;
        const char* bytes;
    } cases[] = {
        {{}, "00"},
        {nullptr, "01"},
        {false, "02"},
        {true, "03"},
        {0, "0400"},
        {128, "048100"},
        {16384, "04818000"},
        {-1, "04ffffffff"},
        {(1 << 28) - 1, "04bfffffff"},
        {-(1 << 28), "04c0808000"},
        {1 << 28, "0541b0000000000000"},
        {0.5, "053fe0000000000000"},
        {"", "0601"},
        {"é", "0605c3a9"},
        {Bytes{1, 2}, "0c050102"},
        {Value::list({1, Value(), "x", "x"}), "09090104010006037806"
                                              "00"},
        {Value::list({shared, shared}), "09050109030104070902"},
        {Value::object({{"a", 1}, {"b", Value::object({{"a", 2}})}}), "0a0b0103610401"
                                                                      "0362"
                                                                      "0a01"
                                                                      "000402"
                                                                      "01"
                                                                      "01"},
        {Value::object({{"a", 1}, {"", 2}}), "0a1b010104020361040101"},
    };
    for (const auto& [value, bytes] : cases) {
        EXPECT_EQ(encodeAmf3(value), fromHex(bytes)) << bytes;
        const Amf3Result read = decodeAmf3(fromHex(bytes));
        EXPECT_EQ(read.value, value) << bytes;
        EXPECT_EQ(read.length, fromHex(bytes).size()) << bytes;
    }
}

TEST(Amf3, KeepsHolesSharingAndOrder) {
    Value list;
    list.set(2, nullptr);
    const Value data = Value::object({{"z", list}, {"a", list}, {"m", 4294967296.0}});
    const Value read = decodeAmf3(encodeAmf3(data)).value;
    EXPECT_TRUE(read["z"].sameAs(read["a"]));
    EXPECT_TRUE(read["z"][1].isAbsent());
    EXPECT_TRUE(read["z"][2].isNull());
    EXPECT_EQ(read.entries().front().first, "z");
    EXPECT_EQ(read, data);
}

TEST(Amf3, ReadsWhatOthersWrite) {
    // A list with an item beyond its dense part.
    EXPECT_EQ(decodeAmf3(fromHex("0903033304070104"
                                 "01"))
                  .value,
              Value::list({1, {}, {}, 7}));
    // Two objects of the class "P" with the field "x".
    EXPECT_EQ(decodeAmf3(fromHex("0905010a1303500378"
                                 "0401"
                                 "0a01"
                                 "0402"))
                  .value,
              Value::list({Value::object({{"x", 1}}), Value::object({{"x", 2}})}));
}

TEST(Amf3, RefusesBrokenData) {
    const struct {
        const char* fault;
        const char* bytes;
    } cases[] = {
        {"nothing at all", ""},
        {"unknown kind", "42"},
        {"text longer than the data", "06ffffffff"},
        {"number cut off", "0480"},
        {"list longer than the data", "09ffffffff01"},
        {"text that did not come before", "0602"},
        {"list that did not come before", "0902"},
        {"class that did not come before", "0a05"},
        {"class with more fields than data", "0affffff"
                                             "ff01"},
        {"object with a form of its own", "0a0701"},
        {"list in itself", "0903010900"},
        {"named item of a list", "0901036104010001"},
        {"item at an absurd place", "0901"
                                    "15"
                                    "34323934393637323934"
                                    "0401"
                                    "01"},
    };
    for (const auto& [fault, bytes] : cases)
        EXPECT_THROW(decodeAmf3(fromHex(bytes)), DecodeError) << fault;
}

TEST(Amf3, EndsWithinEveryPossibleCut) {
    const Bytes whole = encodeAmf3(Value::object({{"list", Value::list({1, "two", 3.5, Bytes{4}})}, {"flag", true}}));
    for (std::size_t length = 0; length < whole.size(); ++length)
        EXPECT_THROW(decodeAmf3(std::span(whole).first(length)), DecodeError) << length;
}

TEST(Amf3, RefusesReferencesThatMultiplyBeyondMemory) {
    // Each list holds the one before it many times.
    Value value = Value::list({"text"});
    for (int i = 0; i < 12; ++i)
        value = Value::list(std::vector<Value>(20, value));
    EXPECT_THROW(decodeAmf3(encodeAmf3(value)), DecodeError);
}

TEST(Amf3, WritesNothingThatItCouldNotRead) {
    EXPECT_EQ(decodeAmf3(encodeAmf3(nested(kDeepestData))).value, nested(kDeepestData));
    EXPECT_THROW(encodeAmf3(nested(kDeepestData + 1)), std::invalid_argument);

    Value list = Value::list();
    list.push(list);
    EXPECT_THROW(encodeAmf3(list), std::invalid_argument);
    list.resize(0); // or it would hold itself for ever
}

} // namespace
} // namespace olvara
