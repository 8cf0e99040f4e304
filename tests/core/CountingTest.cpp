#include "core/ui/LinearProgress.h"
#include "core/ui/TweenedTextField.h"

#include "tests/core/ViewTest.h"

namespace olvara {
namespace {

class Counting : public ViewTest {
protected:
    Ref<LinearProgress> bar(bool tweened, const char* axis = LinearProgress::HORIZONTAL_SCALE, bool inverted = false) {
        return make<LinearProgress>(texture(220, 120), texture(200, 100), Point{10, 5}, tweened, axis, inverted);
    }
};

TEST_F(Counting, ABarFillsFromItsFixedEnd) {
    struct Case {
        const char* axis;
        bool inverted;
        Rectangle quarter; // what a quarter covers
        Point end;         // where it ends
    };
    const Case cases[] = {
        {LinearProgress::HORIZONTAL_SCALE, false, {10, 5, 50, 100}, {60, 5}},
        {LinearProgress::HORIZONTAL_SCALE, true, {160, 5, 50, 100}, {160, 5}},
        {LinearProgress::VERTICAL_SCALE, false, {10, 80, 200, 25}, {10, 80}},
        {LinearProgress::VERTICAL_SCALE, true, {10, 5, 200, 25}, {10, 30}},
    };
    for (const Case& one : cases) {
        const auto progress = bar(false, one.axis, one.inverted);
        progress->setLimits(0, 40);
        EXPECT_EQ(progress->meter()->bounds().width * progress->meter()->bounds().height, 0);
        progress->setValue(10);
        EXPECT_EQ(progress->meter()->bounds(), one.quarter) << one.axis << one.inverted;
        progress->setPosition(100, 0);
        EXPECT_EQ(progress->currentPosition(), (one.end + Point{100, 0}));
        progress->setValue(99);
        EXPECT_EQ(progress->value(), 40);
        EXPECT_EQ(progress->meter()->bounds(), (Rectangle{10, 5, 200, 100}));
    }
}

TEST_F(Counting, ATweenedBarMovesFromWhatIsSeen) {
    const auto progress = bar(true);
    int steps = 0;
    progress->tweenUpdate = [&] { ++steps; };
    progress->setValue(1);
    EXPECT_EQ(progress->value(), 0);
    run(LinearProgress::TWEEN_DURATION / 2);
    const double halfway = progress->value();
    EXPECT_GT(halfway, 0);
    EXPECT_LT(halfway, 1);
    progress->setValue(0);
    EXPECT_EQ(progress->value(), halfway);
    run(LinearProgress::TWEEN_DURATION + 0.1);
    EXPECT_EQ(progress->value(), 0);
    EXPECT_GT(steps, 10);

    progress->setValue(1);
    progress->setLimits(0, 0);
    EXPECT_EQ(progress->value(), 0) << "at once, and no limits are no fault";
    progress->dispose();
    progress->setValue(1);
    run(1);
}

TEST_F(Counting, ANumberCountsInWholeSteps) {
    const auto field = make<TextField>(test.application.fonts(), 100, 30, "", TextFormat());
    int completed = 0;
    const auto counter = make<TweenedTextField>(field, TweenedTextField::VARIABLE_DELAY, 0, nullptr, [&] { ++completed; });
    counter->setInitialText(7.9);
    EXPECT_EQ(field->text(), "7");
    counter->setQueuedText(507);
    run(0.75);
    EXPECT_EQ(field->text(), std::to_string(counter->currentValue));
    EXPECT_NEAR(counter->currentValue, 257, 1);
    run(0.8);
    EXPECT_EQ(field->text(), "507");
    EXPECT_EQ(completed, 1);
    counter->setQueuedText(507);
    EXPECT_EQ(completed, 2);

    counter->setQueuedText(0);
    counter->clear();
    run(2);
    EXPECT_EQ(field->text(), "");
    EXPECT_EQ(completed, 2);
}

} // namespace
} // namespace olvara
