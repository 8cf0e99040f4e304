#include "core/utils/AlignUtil.h"
#include "sampler/Pages.h"

namespace olvara {

void showFlights(Page& page) {
    const Point purse{1131, 142}; // on the diamond of the bar
    page.picture("bars/coinsBar", 1120, 130);
    page.button("Fly", 100, 140, [&page, purse] {
        for (int i = 0; i < 12; ++i) {
            const auto coin = page.picture("bars/coin", 300 + i * 20, 560);
            coin->setVisible(false);
            AlignUtil::flyPath(coin, purse,
                               {.scale = 0.6, .onComplete = [coin] { coin->removeFromParent(true); }, .duration = 1, .delay = i * 0.08});
        }
    });
}

} // namespace olvara
