#include "core/ui/CustomCursor.h"
#include "sampler/Pages.h"

namespace olvara {

void showToolTips(Page& page) {
    const auto popUps = page.tools.popUps;
    page.note("hold one, or rest the mouse on it", 60, 90, 600);
    popUps->assignToolTip("Diamonds buy everything, even time.", page.button("Hold me", 100, 140, {}));
    popUps->assignToolTip("At the edge it stays on the stage.", page.button("At the edge", 1130, 140, {}));
    popUps->assignToolTip("A long explanation keeps to its width and grows downwards, line by line.", page.button("Long", 500, 140, {}),
                          {.align = "alignCenter-alignTop", .look = {.fixedWidth = 300}});

    page.note("the mouse has another face here", 60, 400, 600);
    const auto board = page.picture("panels/largeSupport", 100, 440);
    const auto hammer = make<Image>(Page::texture("helpers/smash"));
    hammer->setScale(0.5);
    CustomCursor::setCustomCursor(board, hammer, {-20, -20}, true);
}

} // namespace olvara
