#include "core/managers/LayoutManager.h"
#include "platform/display/SliceImage.h"
#include "sampler/Pages.h"

namespace olvara {

void showSlices(Page& page) {
    const auto support = Page::texture("panels/alertSupport");
    const Rectangle grid = LayoutManager::askRectangle("ExitGameAlert.support.grid");
    page.note("borders keep their size", 60, 90, 500);
    double x = 60;
    for (const Point size : {Point{160, 160}, Point{320, 260}, Point{520, 520}}) {
        const auto image = page.put(make<SliceImage>(support, grid), x, 130);
        image->setWidth(size.x);
        image->setHeight(size.y);
        x += size.x + 20;
    }

    page.note("one direction only", 1120, 90, 240);
    const auto tip = Page::texture("toolTip");
    const auto high = page.put(make<SliceImage>(tip, 24, 40), 1130, 130);
    high->setHeight(400);
    const auto wide = page.put(make<SliceImage>(tip, 24, 40, false), 1130, 560);
    wide->setWidth(200);
}

} // namespace olvara
