#include "platform/value/Record.h"

#include <gtest/gtest.h>

namespace olvara {
namespace {

class Animal : public Record {
public:
    std::string name;
    int legs = 0;
    const FieldTable& fields() const override {
        static const FieldTable table{field("name", &Animal::name), field("legs", &Animal::legs)};
        return table;
    }
};

class Fish : public Animal {
public:
    bool hungry = false;
    double size = 1;
    std::optional<std::string> line;
    Value diet;
    std::vector<int> spots;
    Ref<Animal> friendly;
    const FieldTable& fields() const override {
        static const FieldTable table =
            Animal::fields().with({field("hungry", &Fish::hungry), field("size", &Fish::size), field("line", &Fish::line),
                                   field("diet", &Fish::diet), field("spots", &Fish::spots), field("friendly", &Fish::friendly)});
        return table;
    }
};

TEST(Record, TakesWhatItsTableNamesAndConvertsIt) {
    const auto fish = make<Fish>();
    fish->copyFrom(Value::object({{"name", 7}, {"legs", "12.9"}, {"hungry", "false"}, {"colour", "red"}, {"line", "Blub"}}));
    EXPECT_EQ(fish->name, "7");
    EXPECT_EQ(fish->legs, 12);
    EXPECT_TRUE(fish->hungry);
    EXPECT_EQ(fish->size, 1);
    EXPECT_EQ(fish->line, "Blub");
    EXPECT_FALSE(fish->setField("colour", "red"));

    fish->setField("line", nullptr);
    EXPECT_FALSE(fish->line.has_value());
}

TEST(Record, TurnsIntoAnObjectInDeclaredOrder) {
    const auto fish = make<Fish>();
    fish->diet = Value::list({"plants"});
    std::string names;
    const Value object = fish->toValue();
    for (const auto& [name, value] : object.entries())
        names += name + " ";
    EXPECT_EQ(names, "name legs hungry size line diet spots friendly ");
    EXPECT_TRUE(object["line"].isNull());
    EXPECT_TRUE(object["diet"].sameAs(fish->diet));
}

TEST(Record, ListsAndOtherRecordsGoThereAndBack) {
    const auto snail = make<Animal>();
    const auto fish = make<Fish>();
    fish->copyFrom(Value::object({{"spots", Value::list({3, "4", 5.5})}, {"friendly", snail}}));
    const auto copy = make<Fish>();
    copy->copyFrom(fish->toValue());
    EXPECT_EQ(copy->spots, (std::vector{3, 4, 5}));
    EXPECT_EQ(copy->friendly, snail);

    copy->copyFrom(Value::object({{"spots", "3,4"}, {"friendly", "the snail"}}));
    EXPECT_TRUE(copy->spots.empty());
    EXPECT_FALSE(copy->friendly);
}

} // namespace
} // namespace olvara
