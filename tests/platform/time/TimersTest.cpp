#include "platform/time/Timers.h"

#include <gtest/gtest.h>

#include <string>

namespace olvara {
namespace {

class TimersTest : public testing::Test {
protected:
    void turnAt(double milliseconds) {
        clock.advance(milliseconds - clock.milliseconds());
        timers.runDue();
    }
    std::function<void()> note(std::string word) {
        return [this, word] { heard += word + " "; };
    }

    ManualClock clock;
    Timers timers{clock};
    std::string heard;
};

TEST_F(TimersTest, MissedTicksAreNotMadeUp) {
    const auto timer = timers.every(1000, note("tick"));
    turnAt(5000);
    EXPECT_EQ(timer->ticks(), 1);
    turnAt(5999);
    EXPECT_EQ(timer->ticks(), 1);
    turnAt(6000);
    EXPECT_EQ(timer->ticks(), 2);
    turnAt(7010); // a little late: the next one is due on time
    turnAt(8000);
    EXPECT_EQ(timer->ticks(), 4);
}

TEST_F(TimersTest, DueTimersFireByDueTimeThenInTheOrderTheyWereSet) {
    timers.after(20, note("c"));
    timers.after(10, note("a"));
    timers.after(10, note("b"));
    turnAt(30);
    EXPECT_EQ(heard, "a b c ");
}

TEST_F(TimersTest, ATurnHeedsWhatItsCallbacksStopAndLeavesNewTimersForTheNext) {
    Timers::Id second = 0;
    timers.after(10, [&] {
        timers.cancel(second);
        timers.after(0, note("new"));
    });
    second = timers.after(10, note("second"));
    turnAt(10);
    EXPECT_EQ(heard, "");
    turnAt(10);
    EXPECT_EQ(heard, "new ");
}

TEST_F(TimersTest, ACountedTimerCompletesAndRunsAgainAfterAReset) {
    const auto timer = make<Timer>(timers, 100, 2, note("tick"), note("done"));
    turnAt(1000);
    EXPECT_EQ(heard, "");
    timer->start();
    turnAt(1100);
    EXPECT_EQ(timer->ticksLeft(), 1);
    turnAt(1200);
    EXPECT_EQ(heard, "tick tick done ");
    timer->start();
    EXPECT_FALSE(timer->running());
    timer->reset();
    timer->start();
    turnAt(1300);
    EXPECT_EQ(timer->ticks(), 1);
}

TEST_F(TimersTest, AOneShotFallsSilentWithItsOwnerAlsoWhileSomebodyStillHoldsThat) {
    struct View : Counted {
        bool isDisposed = false;
        bool hears() const override { return !isDisposed; }
    };
    const auto held = make<View>();
    auto gone = make<View>();
    for (const View* owner : {held.get(), gone.get()})
        timers.after(10, owner, note("call"));
    held->isDisposed = true;
    gone = nullptr;
    turnAt(10);
    EXPECT_EQ(heard, "");
}

TEST_F(TimersTest, AsleepOnlyMarkedTimersRunAndTheOthersStandStill) {
    const auto marked = timers.every(1000, note("marked")), plain = timers.every(1000, note("plain"));
    marked->setRunsInBackground(true);
    turnAt(400);
    timers.setSleeping(true);
    turnAt(5400);
    EXPECT_EQ(heard, "marked ");
    timers.setSleeping(false);
    turnAt(5900);
    EXPECT_EQ(heard, "marked ");
    turnAt(6000);
    EXPECT_EQ(heard, "marked plain ");
}

} // namespace
} // namespace olvara
