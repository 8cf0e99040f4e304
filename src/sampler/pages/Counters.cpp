#include "core/managers/LayoutManager.h"
#include "core/ui/LinearProgress.h"
#include "core/ui/TweenedTextField.h"
#include "core/utils/DisplayUtil.h"
#include "sampler/Pages.h"

namespace olvara {

void showCounters(Page& page) {
    page.note("bars", 60, 90, 500);
    std::vector<Ref<LinearProgress>> bars{
        make<LinearProgress>(Page::texture("loadingBar"), Page::texture("loadingMeter"), Point{18, 13}, true),
        make<LinearProgress>(Page::texture("bars/xpProgress"), Page::texture("bars/xpProgressMeter"), Point{10, 13}, true,
                             LinearProgress::HORIZONTAL_SCALE, true),
        make<LinearProgress>(Page::texture("bossHpBar"), Page::texture("bossHpMeter"), Point{11, 16}, true, LinearProgress::VERTICAL_SCALE),
    };
    page.put(bars[0], 60, 130);
    page.put(bars[1], 60, 230);
    page.put(bars[2], 640, 130);
    for (const auto& bar : bars)
        bar->setInitialValue(0.25);

    page.note("a number", 800, 90, 400);
    TextStyle style = LayoutManager::askStyle("OutOfMovesAlert.txtCost");
    style.width = 400;
    const auto number = page.put(DisplayUtil::createTextFieldFromStyle(style), 800, 140);
    number->name = "Sampler.number";
    const auto counter = make<TweenedTextField>(number, TweenedTextField::FIXED_DELAY);
    counter->setInitialText(0);

    page.button("More", 60, 340, [bars, counter] {
        for (const auto& bar : bars)
            bar->setValue(bar->value() + 0.5);
        counter->setQueuedText(counter->currentValue + 1250);
    });
    page.button("Less", 340, 340, [bars, counter] {
        for (const auto& bar : bars)
            bar->setValue(0);
        counter->setQueuedText(0);
    });
}

} // namespace olvara
