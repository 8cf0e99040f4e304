#include "core/ui/DotScroller.h"
#include "core/ui/LevelsScrollBar.h"
#include "sampler/Pages.h"

#include <cmath>

namespace olvara {

// Both turn the same five pictures.
void showPageControls(Page& page) {
    constexpr int kPictures = 5;
    const auto picture = page.put(make<Container>(), 580, 180);
    const auto show = [picture](int index) {
        picture->removeChildren(0, -1, true);
        picture->addChild(make<Image>(Page::texture("gems/gem" + std::to_string(index + 1))));
    };
    page.note("tap a dot", 300, 320, 280);
    const auto dots = page.put(make<DotScroller>(kPictures, Page::texture("panels/emptyDot"), Page::texture("panels/fullDot")), 340, 380);
    page.note("slide the pearl", 700, 320, 400);
    const auto bar =
        page.put(make<LevelsScrollBar>(Page::texture("panels/levelsScrollerTrack"), Page::texture("panels/levelsScrollerThumb")), 700, 376);
    bar->name = "Sampler.scrollBar";

    dots->listen("change", [dots = dots.get(), bar = bar.get(), show](Event&) {
        show(dots->currentIndex);
        bar->setValue(dots->currentIndex / (kPictures - 1.0));
    });
    bar->listen("change", [dots = dots.get(), bar = bar.get(), show](Event&) {
        dots->setCurrentIndex(static_cast<int>(std::lround(bar->value() * (kPictures - 1))));
        show(dots->currentIndex);
    });
    show(0);
}

} // namespace olvara
