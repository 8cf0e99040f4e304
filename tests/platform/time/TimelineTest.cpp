#include "platform/time/Tweens.h"

#include <gtest/gtest.h>

#include <string>

namespace olvara {
namespace {

class TimelineTest : public testing::Test {
protected:
    std::function<void()> note(std::string word) {
        return [this, word] { heard += word + " "; };
    }

    Tweens tweens;
    Ref<Number> a = make<Number>(), b = make<Number>();
    static constexpr Property value = property<&Number::value>;
    std::string heard;
};

TEST_F(TimelineTest, CallsComeAtTheirTimesAndInOrderAfterAHitch) {
    const auto build = [this] { tweens.timeline()->call(note("0")).call(note("1"), 0.1).call(note("3"), 0.2).call(note("6"), 0.3); };
    build();
    const std::string expected[] = {"0 1 ", "0 1 ", "0 1 3 ", "0 1 3 ", "0 1 3 ", "0 1 3 6 "};
    for (const auto& calls : expected) {
        tweens.advance(0.1);
        EXPECT_EQ(heard, calls);
    }
    heard.clear();
    build();
    tweens.advance(1);
    EXPECT_EQ(heard, "0 1 3 6 ");
}

TEST_F(TimelineTest, ALateFrameRunsEveryStepItPassedWithAllItsCalls) {
    const auto timeline = tweens.timeline({.repeat = 1, .onComplete = note("end")});
    timeline->to(*a, 0.2, {{value, 10}}, {.onStart = note("a("), .onComplete = note(")a")})
        .to(*b, 0.1, {{value, 1}}, {.onComplete = note(")quick")})
        .call(note("call"))
        .to(*a, 0.3, {{value, 20}}, {.delay = -0.1, .onComplete = note(")slow")})
        .to(*b, 0.1, {{value, 2}}, {.delay = -0.1, .onStart = note("b(")});
    EXPECT_NEAR(timeline->duration(), 0.5, 1e-9);
    tweens.advance(10);
    EXPECT_EQ(heard, "a( )a )quick call b( )slow a( )a )quick call b( )slow end ");
    EXPECT_EQ(a->value, 20);
    EXPECT_EQ(b->value, 2);
}

TEST_F(TimelineTest, EveryPlayBeginsWithTheFirstStartValues) {
    tweens.timeline({.delay = 1, .repeat = -1, .pause = 1})
        ->to(*a, 1, {{value, 10}}, {.ease = Ease::linear})
        .to(*b, 1, {{value, 10}}, {.ease = Ease::linear});
    a->value = b->value = 2;
    tweens.advance(2.5);
    EXPECT_NEAR(b->value, 6, 1e-9);
    tweens.advance(1);
    EXPECT_EQ(b->value, 10); // between two plays
    tweens.advance(1);
    EXPECT_NEAR(a->value, 6, 1e-9);
    EXPECT_EQ(b->value, 2);
}

TEST_F(TimelineTest, ACallCanFinishOrKillItsTimeline) {
    Ref<Timeline> timeline = tweens.timeline({.onComplete = note("end")});
    timeline->call([&] { timeline->finish(); }).to(*a, 1, {{value, 10}}).call(note("x"));
    tweens.advance(0);
    EXPECT_EQ(a->value, 10);
    EXPECT_EQ(heard, "x end ");

    timeline = tweens.timeline({.repeat = -1, .onComplete = note("end")});
    timeline->call(note("y")).call([&] { timeline->kill(); }, 0.5).call(note("z"), 0.5);
    tweens.advance(10);
    EXPECT_EQ(heard, "x end y ");
}

TEST_F(TimelineTest, BuiltPausedItRunsWhenPlayedAndFinishRunsAllThatIsLeft) {
    const auto timeline = tweens.timeline({.paused = true, .onComplete = note("end")});
    timeline->to(*a, 1, {{value, 10}}).call(note("call")).to(*b, 1, {{value, 5}});
    tweens.advance(5);
    EXPECT_EQ(a->value, 0);
    timeline->play();
    tweens.advance(0.5);
    timeline->finish();
    EXPECT_EQ(a->value, 10);
    EXPECT_EQ(b->value, 5);
    EXPECT_EQ(heard, "call end ");
}

} // namespace
} // namespace olvara
