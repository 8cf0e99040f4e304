#include "sampler/Sampler.h"

#include "sampler/Pages.h"
#include "tests/support/TestApplication.h"

#include <gtest/gtest.h>

#include <set>
#include <stdexcept>

namespace olvara {
namespace {

// Without any content: no page needs a picture, a font or a sound to work.
TEST(Sampler, TurnsItsPagesAgainAndAgain) {
    TestApplication test;
    const auto sampler = startSampler(test.application);
    const Stage& stage = test.application.layers().front()->stage();
    const auto turnAll = [&] {
        std::set<std::string> seen;
        for (std::size_t i = 0; i < kPages.size(); ++i) {
            as<Button>(stage.findNamed("Sampler.next"))->action();
            test.run(3);
            seen.insert(sampler->state()["page"].toText());
        }
        return seen.size();
    };
    test.run(0.1);
    EXPECT_EQ(turnAll(), kPages.size());
    const std::size_t alive = Counted::aliveCount();
    for (int i = 0; i < 3; ++i)
        turnAll();
    EXPECT_EQ(Counted::aliveCount(), alive);

    sampler->send("page", Value::object({{"name", "Panels"}}));
    EXPECT_EQ(sampler->state()["page"].toText(), "Panels");
    EXPECT_THROW(sampler->send("page", Value::object({{"name", "Moon"}})), std::invalid_argument);
}

} // namespace
} // namespace olvara
