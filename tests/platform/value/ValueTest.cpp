#include "platform/value/Value.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>
#include <stdexcept>

namespace olvara {
namespace {

constexpr double kNotANumber = std::numeric_limits<double>::quiet_NaN();
constexpr double kInfinity = std::numeric_limits<double>::infinity();

TEST(Value, ConvertsToTheTypeOfAField) {
    struct Case {
        Value value;
        int whole;
        double real;
        bool flag;
        std::string text;
    };
    const Case cases[] = {
        {{}, 0, kNotANumber, false, ""},
        {nullptr, 0, 0, false, ""},
        {true, 1, 1, true, "true"},
        {"false", 0, kNotANumber, true, "false"},
        {"", 0, kNotANumber, false, ""},
        {"12.9", 12, 12.9, true, "12.9"},
        {" +7 ", 7, 7, true, " +7 "},
        {"0xFF8000", 0xFF8000, 0xFF8000, true, "0xFF8000"},
        {"12 apples", 0, kNotANumber, true, "12 apples"},
        {"inf", 0, kNotANumber, true, "inf"},
        {"-", 0, kNotANumber, true, "-"},
        {"+-5", 0, kNotANumber, true, "+-5"},
        {-7.9, -7, -7.9, true, "-7.9"},
        {5.0, 5, 5, true, "5"},
        {4294967297.0, 1, 4294967297.0, true, "4294967297"},
        {3000000000u, -1294967296, 3e9, true, "3000000000"},
        {1e300, 0, 1e300, true, "1e+300"},
        {100000.0, 100000, 100000, true, "100000"},
        {0.1, 0, 0.1, true, "0.1"},
        {-0.0, 0, 0, false, "0"},
        {kNotANumber, 0, kNotANumber, false, "NaN"},
        {kInfinity, 0, kInfinity, true, "Infinity"},
        {Value::list({1}), 0, kNotANumber, true, ""},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(::testing::Message() << "type " << static_cast<int>(expected.value.type()) << ", text " << expected.text);
        EXPECT_EQ(expected.value.toWhole(), expected.whole);
        EXPECT_EQ(expected.value.toFlag(), expected.flag);
        EXPECT_EQ(expected.value.toText(), expected.text);
        if (std::isnan(expected.real))
            EXPECT_TRUE(std::isnan(expected.value.toReal()));
        else
            EXPECT_EQ(expected.value.toReal(), expected.real);
    }
}

TEST(Value, FallsBackWhereThereIsNoNumberOrText) {
    EXPECT_EQ(Value().wholeOr(3), 3);
    EXPECT_EQ(Value(nullptr).realOr(0.5), 0.5);
    EXPECT_EQ(Value("many").wholeOr(3), 3);
    EXPECT_EQ(Value("8").wholeOr(3), 8);
    EXPECT_EQ(Value(nullptr).textOr("none"), "none");
    EXPECT_EQ(Value("").textOr("none"), "");
}

TEST(Value, NumbersCompareByValueAndNothingElseDoes) {
    EXPECT_EQ(Value(5), Value(5.0));
    EXPECT_NE(Value(5), Value("5"));
    EXPECT_NE(Value(), Value(nullptr));
    EXPECT_NE(Value(0), Value(false));
    EXPECT_EQ(Value::object({{"a", 1}, {"b", 2}}), Value::object({{"b", 2.0}, {"a", 1}}));
    EXPECT_NE(Value::object({{"a", 1}}), Value::object({{"b", 1}}));
    EXPECT_NE(Value::list({1, Value()}), Value::list({1, nullptr}));
}

TEST(Value, ListsAndObjectsAreSharedUntilCopiedDeeply) {
    Value player = Value::object({{"coins", 50}, {"levels", Value::list({1, 2})}});
    Value levels = player["levels"];
    levels.push(3);
    EXPECT_EQ(player["levels"].size(), 3u);
    EXPECT_TRUE(levels.sameAs(player["levels"]));
    EXPECT_FALSE(levels.sameAs(Value::list({1, 2, 3})));

    player.set("sameLevels", levels);
    const Value copy = player.deepCopy();
    levels.push(4);
    EXPECT_EQ(copy["levels"].size(), 3u);
    EXPECT_TRUE(copy["levels"].sameAs(copy["sameLevels"]));
}

TEST(Value, ListsKeepHoles) {
    Value list;
    list.set(3, "last");
    EXPECT_EQ(list.size(), 4u);
    EXPECT_TRUE(list[0].isAbsent());
    EXPECT_FALSE(list[0].isNull());
    EXPECT_TRUE(list[9].isAbsent());

    list.removeAt(0);
    list.removeAt(9);
    list.insert(0, "first");
    list.insert(99, "end");
    EXPECT_EQ(list, Value::list({"first", Value(), Value(), "last", "end"}));
}

TEST(Value, LargeObjectsKeepTheirOrderAndFindEachKey) {
    constexpr int kKeys = 1400;
    Value layout;
    for (int i = 0; i < kKeys; ++i)
        layout.set("key" + std::to_string(i), i);
    layout.remove("key100");
    layout.set("key100", "again");
    layout.set("key0", "first");

    ASSERT_EQ(layout.size(), static_cast<std::size_t>(kKeys));
    EXPECT_EQ(layout.entries().front().first, "key0");
    EXPECT_EQ(layout.entries().back().first, "key100");
    EXPECT_EQ(layout["key0"], "first");
    for (int i = 101; i < kKeys; ++i)
        EXPECT_EQ(layout["key" + std::to_string(i)], i);
    EXPECT_FALSE(layout.has("key1400"));
}

TEST(Value, WritingMakesAContainerOfNothingButNeverReplacesData) {
    Value fromNull = nullptr;
    fromNull.set("a", 1);
    EXPECT_EQ(fromNull["a"], 1);

    Value text = "text";
    EXPECT_THROW(text.set("a", 1), std::logic_error);
    EXPECT_THROW(text.push(1), std::logic_error);
    EXPECT_THROW(fromNull.push(1), std::logic_error);
    text.remove("a");
    EXPECT_EQ(text, "text");
}

TEST(Value, CallbacksRunEvenWhenTheyReplaceTheValueThatHoldsThem) {
    Value panel = Value::object();
    std::string heard;
    panel.set("onClose", Value::callback([&](const Value& how) {
                  panel.set("onClose", nullptr);
                  heard = how.toText();
              }));
    panel["onClose"].call("won");
    panel["onClose"].call("again");
    EXPECT_EQ(heard, "won");
}

TEST(Value, HandlesCarryAnyCountedObject) {
    const Ref<Callback> callback = make<Callback>([](const Value&) {});
    const Value value = callback;
    EXPECT_EQ(value.handle<Callback>(), callback.get());
    EXPECT_EQ(Value(5).handle<Callback>(), nullptr);
    EXPECT_TRUE(Value(Ref<Callback>()).isNull());
}

} // namespace
} // namespace olvara
