#include "platform/base/Counted.h"

#include <gtest/gtest.h>

#include <functional>
#include <thread>

namespace olvara {
namespace {

class Fish : public Counted {
public:
    ~Fish() override {
        if (farewell)
            farewell(*this);
    }
    std::function<void(Fish&)> farewell;
};

TEST(Counted, LivesAsLongAsSomebodyHoldsIt) {
    const std::size_t before = Counted::aliveCount();
    Ref<Fish> fish = make<Fish>();
    const Weak<Fish> remembered(fish);
    Ref<Counted> other = fish;
    fish = nullptr;
    EXPECT_TRUE(remembered);
    EXPECT_EQ(as<Fish>(other), remembered.get());
    other = nullptr;
    EXPECT_FALSE(remembered.lock());
    EXPECT_EQ(Counted::aliveCount(), before);
}

TEST(Counted, MayBeHeldAgainWhileItEnds) {
    int farewells = 0;
    const auto fish = [&] {
        auto made = make<Fish>();
        made->farewell = [&](Fish& self) {
            const Ref<Fish> held(&self);
            ++farewells;
        };
        return Weak<Fish>(made);
    }();
    EXPECT_EQ(farewells, 1);
    EXPECT_FALSE(fish);
}

TEST(Counted, IsCountedAcrossThreads) {
    const std::size_t before = Counted::aliveCount();
    const auto makeMany = [] {
        for (int i = 0; i < 20000; ++i)
            make<Fish>();
    };
    std::thread worker(makeMany);
    makeMany();
    worker.join();
    EXPECT_EQ(Counted::aliveCount(), before);
}

} // namespace
} // namespace olvara
