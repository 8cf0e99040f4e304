#include "view/components/GuidedFlight.h"

#include "tests/view/FrontScene.h"

namespace olvara {
namespace {

class GuidedFlightTest : public FrontScene {};

TEST_F(GuidedFlightTest, WhatFliesToABarArrivesWhereThatStandsAfterATurn) {
    for (const double delay : {0.0, 0.6}) { // on its way or yet to leave
        const auto coin = make<Quad>(10, 10);
        Context::stage().addChild(coin);
        Point bar{1000, 20};
        int arrivals = 0;
        flyToGoal(coin, [&] { return bar; }, {.onComplete = [&] { ++arrivals; }, .duration = 1, .delay = delay});
        run(0.5);
        bar = {300, 400};
        send<ScreenEvent>(ScreenEvent::RESIZE);
        run(delay + 0.4);
        EXPECT_EQ(arrivals, 0);
        EXPECT_LT((coin->position() - bar).length(), 20);
        run(1);
        EXPECT_EQ(arrivals, 1);
        EXPECT_EQ(coin->position(), bar);
    }
}

} // namespace
} // namespace olvara
