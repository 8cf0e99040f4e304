#include "core/service/Retry.h"

#include "platform/services/StandInServices.h"
#include "tests/support/TestApplication.h"

#include <gmock/gmock.h>

namespace olvara {
namespace {

TEST(Retry, AsksMoreAndMoreSeldomAndAtOnceWhenTheNetworkIsBack) {
    TestApplication test;
    std::vector<int> seconds;
    int second = 0;
    Ref<Retry> retry;
    retry = make<Retry>([&] {
        seconds.push_back(second);
        retry->later();
    });
    const auto pass = [&](int count) {
        for (const int end = second + count; second < end;) {
            ++second;
            test.run(1);
        }
    };
    auto& phone = dynamic_cast<StandInServices&>(test.application.services());
    retry->later();
    pass(95);
    EXPECT_THAT(seconds, testing::Pointwise(testing::Lt(), {4, 8, 16, 32, 62, 93})); // 2, 6, 14, 30, 60, 90 and a little
    phone.choose("network", "off");
    pass(1);
    seconds.clear();
    phone.choose("network", "on");
    EXPECT_EQ(seconds.size(), 1U);

    retry->stop();
    pass(60);
    EXPECT_EQ(seconds.size(), 1U);
}

} // namespace
} // namespace olvara
