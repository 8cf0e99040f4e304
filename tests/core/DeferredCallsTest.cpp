#include "core/utils/ActionsQueue.h"
#include "core/utils/Rndm.h"
#include "core/utils/TimerUtil.h"
#include "platform/event/Errors.h"
#include "tests/support/TestApplication.h"

#include <gtest/gtest.h>

#include <optional>

namespace olvara {
namespace {

class DeferredCalls : public testing::Test {
protected:
    std::function<void()> note(const char* what) {
        return [this, what] { heard += what; };
    }

    TestApplication test;
    std::string heard;
    const Ref<ActionsQueue> queue = make<ActionsQueue>(note("complete "));
};

TEST_F(DeferredCalls, RunTogetherAtTheNextTickUnlessCancelled) {
    const auto first = TimerUtil::callLater(note("first "));
    TimerUtil::callLater([this] {
        heard += "second ";
        TimerUtil::callLater(note("third "));
    });
    TimerUtil::cancelCall(first);
    test.run(0.02);
    EXPECT_EQ(heard, "");
    test.run(0.03);
    EXPECT_EQ(heard, "second third ");
    TimerUtil::cancelCall(first);

    TimerUtil::callLater([] { throw std::runtime_error("broken"); });
    TimerUtil::callLater(note("later "));
    setErrorHook([this](const UncaughtError& error) { heard += error.text + " "; });
    test.run(0.04);
    EXPECT_EQ(heard, "second third broken ");
    test.run(0.04);
    setErrorHook({});
    EXPECT_EQ(heard, "second third broken later ");
}

TEST_F(DeferredCalls, AQueueTellsWhenItsLastActionEnds) {
    for (const char* name : {"1 ", "2 ", "3 "})
        queue->pushAction(note(name));
    queue->executeLast();
    queue->executeFirst();
    queue->executeAction(5);
    EXPECT_EQ(heard, "3 1 ");
    EXPECT_TRUE(queue->nextAction());
    queue->executeNext();
    queue->executeNext();
    EXPECT_EQ(heard, "3 1 2 complete ");
    EXPECT_FALSE(queue->nextAction());

    queue->pushAction(note("never "));
    queue->clearActions();
    EXPECT_EQ(heard, "3 1 2 complete ");
}

TEST_F(DeferredCalls, AnActionThatRunsTheLastOneCompletesTwice) {
    queue->pushAction([this] { queue->executeNext(); });
    queue->pushAction(note("last "));
    queue->executeFirst();
    EXPECT_EQ(heard, "last complete complete ");
    queue->destroy();
}

TEST_F(DeferredCalls, AQueueRunsAtOnceOnTicksOrOnEvents) {
    const auto fill = [this] {
        heard.clear();
        queue->pushAction(note("1 "));
        queue->unshiftAction(note("0 "));
    };
    fill();
    queue->reverseActions();
    queue->instantExecution();
    EXPECT_EQ(heard, "1 0 complete ");

    fill();
    queue->delayedExecution(0.5, note("done "));
    test.run(0.6);
    EXPECT_EQ(heard, "0 ");
    test.run(0.6);
    EXPECT_EQ(heard, "0 1 done ");
    queue->delayedExecution(0.5);

    fill();
    const auto bus = make<EventDispatcher>();
    queue->eventExecution(bus, "step");
    EXPECT_EQ(heard, "0 ");
    bus->dispatch("step");
    EXPECT_EQ(heard, "0 1 done ");
    EXPECT_FALSE(bus->hasListener("step"));
}

TEST(DeferredCallsOfAnEndedApplication, NeverRun) {
    std::string heard;
    std::optional<TestApplication> first(std::in_place);
    TimerUtil::callLater([&heard] { heard += "old "; });
    first.reset();

    TestApplication second;
    TimerUtil::callLater([&heard] { heard += "new "; });
    second.run(0.1);
    EXPECT_EQ(heard, "new ");
}

TEST(SeededRandom, RepeatsThePublishedSequence) {
    Rndm random;
    for (const std::uint32_t state : {16807u, 282475249u, 1622650073u}) {
        random.random();
        EXPECT_EQ(random.currentSeed(), state);
    }
    random.reset();
    for (int i = 0; i < 10000; ++i)
        random.random();
    EXPECT_EQ(random.currentSeed(), 1043618065u);

    random.setSeed(1234563);
    std::string drawn;
    for (int i = 0; i < 10; ++i)
        drawn += std::to_string(random.integer(10));
    EXPECT_EQ(drawn, "6634795222");
    for (int i = 0; i < 100; ++i) {
        const int number = random.integer(3, 7);
        EXPECT_TRUE(number >= 3 && number <= 6) << number;
    }
}

} // namespace
} // namespace olvara
