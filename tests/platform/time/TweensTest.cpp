#include "platform/time/Tweens.h"
#include "platform/event/Errors.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <string>

namespace olvara {
namespace {

// Something that stands somewhere and counts who is left of its kind.
class Thing : public Counted {
public:
    explicit Thing(double x = 0, double y = 0) : x(x), y(y) {}
    double x, y;
    double size = 1;
};

constexpr Property X = property<&Thing::x>;
constexpr Property Y = property<&Thing::y>;

// A clock for tweens, and what their calls wrote down.
class TweensTest : public testing::Test {
protected:
    void frames(int count) {
        for (int i = 0; i < count; ++i)
            tweens.advance(1.0 / 60);
    }
    std::function<void()> note(std::string word) {
        return [this, word] { heard += word + " "; };
    }

    Tweens tweens;
    Ref<Thing> thing = make<Thing>();
    std::string heard;
};

TEST_F(TweensTest, StartValuesAreReadWhenTheDelayIsOver) {
    tweens.to(*thing, 1, {{X, 100}}, {.delay = 1, .onStart = note("start")});
    tweens.advance(0.9);
    EXPECT_FALSE(tweens.isTweened(*thing));
    EXPECT_EQ(heard, "");
    thing->x = 50;
    tweens.advance(0.6);
    EXPECT_NEAR(thing->x, 87.5, 1e-9);
    EXPECT_TRUE(tweens.isTweened(*thing));
    EXPECT_EQ(heard, "start ");
}

TEST_F(TweensTest, SixtyFramesAreASecondAndEndExactly) {
    tweens.to(*thing, 1, {{X, 0.1}, {Y, -0.7}}, {.ease = Ease::elasticOut, .onComplete = note("end")});
    frames(59);
    EXPECT_EQ(heard, "");
    frames(1);
    EXPECT_EQ(heard, "end ");
    EXPECT_EQ(thing->x, 0.1);
    EXPECT_EQ(thing->y, -0.7);
    EXPECT_EQ(tweens.count(), 0u);
}

TEST_F(TweensTest, WithoutLengthAndDelayAllHappensInsideTheCall) {
    tweens.to(*thing, 0, {{X, 7}}, {.onStart = note("start"), .onStep = note("step"), .onComplete = note("end")});
    EXPECT_EQ(thing->x, 7);
    EXPECT_EQ(heard, "start step end ");
}

TEST_F(TweensTest, ADelayedCallOfNoLengthWaitsForTheNextStep) {
    tweens.delayedCall(0, [this] {
        heard += "first ";
        tweens.delayedCall(0, note("second"));
    });
    EXPECT_EQ(heard, "");
    tweens.advance(1);
    EXPECT_EQ(heard, "first ");
    tweens.advance(1);
    EXPECT_EQ(heard, "first second ");
}

TEST_F(TweensTest, FromStartsAtTheGivenValuesAndEndsAtThoseOfTheCall) {
    thing->x = 10;
    tweens.from(*thing, 1, {{X, -90}}, {.delay = 1, .ease = Ease::linear});
    EXPECT_EQ(thing->x, -90);
    tweens.advance(1.5);
    EXPECT_NEAR(thing->x, -40, 1e-9);
    tweens.advance(0.5);
    EXPECT_EQ(thing->x, 10);
}

TEST_F(TweensTest, ALaterTweenTakesItsPropertiesAndLeavesTheRest) {
    tweens.to(*thing, 1, {{X, 100}, {Y, 100}}, {.ease = Ease::linear, .onComplete = note("first")});
    tweens.to(*thing, 1, {{X, -50}}, {.delay = 0.5, .ease = Ease::linear});
    tweens.advance(0.5);
    tweens.advance(0.5);
    EXPECT_EQ(thing->y, 100);
    EXPECT_EQ(heard, "first ");
    EXPECT_NEAR(thing->x, 0, 1e-9);
}

TEST_F(TweensTest, AValueSetBeforeANewTweenIsWhereThatBegins) {
    tweens.to(*thing, 1, {{X, 100}});
    tweens.advance(0.5);
    tweens.to(*thing, 1, {{X, 0}}, {.ease = Ease::linear});
    thing->x = 300;
    tweens.advance(0.5);
    EXPECT_NEAR(thing->x, 150, 1e-9);
}

TEST_F(TweensTest, BackAndForthMirrorsTheEaseAndPausesBetweenPlays) {
    tweens.to(*thing, 1, {{X, 100}}, {.repeat = 1, .backAndForth = true, .pause = 1, .onComplete = note("end")});
    tweens.advance(0.5);
    EXPECT_NEAR(thing->x, 75, 1e-9);
    tweens.advance(1);
    EXPECT_EQ(thing->x, 100);
    tweens.advance(1);
    EXPECT_NEAR(thing->x, 75, 1e-9);
    EXPECT_EQ(heard, "");
    tweens.advance(0.5);
    EXPECT_EQ(thing->x, 0);
    EXPECT_EQ(heard, "end ");
}

TEST_F(TweensTest, ManyPlaysEndExactlyWhereTheyBegan) {
    tweens.to(*thing, 0.2, {{X, 0.2}}, {.repeat = 3, .backAndForth = true});
    frames(60);
    EXPECT_EQ(thing->x, 0);
}

TEST_F(TweensTest, FinishRunsTheEndCallInside) {
    const auto tween = tweens.to(*thing, 1, {{X, 100}}, {.delay = 3, .onStart = note("start"), .onComplete = note("end")});
    tween->finish();
    tween->finish();
    EXPECT_EQ(thing->x, 100);
    EXPECT_EQ(heard, "start end ");
}

TEST_F(TweensTest, KillingAllOfAnObjectLeavesNoEndCallAndNoMovement) {
    const auto other = make<Thing>();
    tweens.to(*thing, 1, {{X, 100}}, {.onComplete = note("running")});
    tweens.to(*thing, 1, {{Y, 100}}, {.delay = 1, .onComplete = note("waiting")});
    tweens.timeline({.onComplete = note("own")})->to(*thing, 1, {{X, 1}}).call(note("call"));
    tweens.timeline({.onComplete = note("shared")})->to(*thing, 1, {{X, 1}}).to(*other, 1, {{X, 1}});
    tweens.advance(0.5);
    const double x = thing->x;
    tweens.killOf(*thing);
    tweens.advance(5);
    EXPECT_EQ(thing->x, x);
    EXPECT_EQ(thing->y, 0);
    EXPECT_EQ(other->x, 1);
    EXPECT_EQ(heard, "shared ");
}

TEST_F(TweensTest, ATweenHoldsItsTargetOnlyWhileItMoves) {
    const std::size_t before = Counted::aliveCount();
    auto flying = make<Thing>();
    tweens.to(*flying, 1, {{X, 100}}, {.onComplete = note("landed")});
    const auto prepared = tweens.to(*flying, 1, {{X, 0}}, {.paused = true});
    flying = nullptr;
    tweens.advance(1);
    EXPECT_EQ(heard, "landed ");
    EXPECT_EQ(Counted::aliveCount(), before + 1); // the prepared tween
    prepared->play();
    tweens.advance(1);
}

TEST_F(TweensTest, EndsWithItsOwner) {
    auto owner = make<Thing>();
    tweens.to(*thing, 1, {{X, 100}}, {.owner = owner.get(), .onComplete = note("end")});
    tweens.delayedCall(0.7, owner.get(), note("call"));
    tweens.advance(0.5);
    const double x = thing->x;
    owner = nullptr;
    tweens.advance(1);
    EXPECT_EQ(thing->x, x);
    EXPECT_EQ(heard, "");
}

TEST_F(TweensTest, AnErrorInOneCallStopsNoOther) {
    std::string reported;
    setErrorHook([&](const UncaughtError& error) { reported = error.text; });
    tweens.to(*thing, 1, {{X, 1}}, {.onComplete = [] { throw std::runtime_error("broken"); }});
    tweens.delayedCall(1, note("later"));
    tweens.advance(1);
    setErrorHook({});
    EXPECT_EQ(reported, "broken");
    EXPECT_EQ(heard, "later ");
}

TEST_F(TweensTest, AnEndCallMayDropItsTween) {
    Ref<Tween> tween;
    tween = tweens.to(*thing, 1, {{X, 100}}, {.onComplete = [&] { tween = nullptr; }});
    tweens.advance(1);
    EXPECT_FALSE(tween);
    EXPECT_EQ(tweens.count(), 0u);
}

TEST_F(TweensTest, LengthsInFramesCountStepsOfTheClock) {
    tweens.toInFrames(*thing, 4, {{X, 4}}, {.delay = 2, .ease = Ease::linear});
    for (int i = 0; i < 3; ++i)
        tweens.advance(0.5);
    EXPECT_EQ(thing->x, 1);
    for (int i = 0; i < 3; ++i)
        tweens.advance(0.001);
    EXPECT_EQ(thing->x, 4);
}

TEST_F(TweensTest, AlongACurveFromWhereTheObjectStands) {
    tweens.along(*thing, 1, X, Y, {{50, 300}, {0, 300}}, {.delay = 1, .ease = Ease::linear}, {{property<&Thing::size>, 5}});
    thing->x = thing->y = 100;
    tweens.advance(1.25);
    EXPECT_NEAR(thing->x, 75, 1e-9);
    EXPECT_NEAR(thing->y, 225, 1e-9);
    EXPECT_NEAR(thing->size, 2, 1e-9);
    tweens.advance(0.5);
    EXPECT_NEAR(thing->x, 25, 1e-9);
    EXPECT_NEAR(thing->y, 325, 1e-9);
}

TEST_F(TweensTest, ACurveIsAStepOfATimeline) {
    std::string story;
    tweens.timeline()
        ->to(*thing, 1, {{X, 100}, {Y, 100}})
        .along(*thing, 1, X, Y, {{50, 300}, {0, 300}}, {.ease = Ease::linear, .onComplete = [&] { story += "there "; }})
        .call([&] { story += "done"; });
    tweens.advance(1.25);
    EXPECT_NEAR(thing->x, 75, 1e-9);
    EXPECT_NEAR(thing->y, 225, 1e-9);
    tweens.advance(1);
    EXPECT_EQ(thing->x, 0);
    EXPECT_EQ(thing->y, 300);
    EXPECT_EQ(story, "there done");
}

} // namespace
} // namespace olvara
