#include "core/Runtime.h"
#include "core/ui/ClipLoadingIndicator.h"
#include "sampler/Pages.h"

namespace olvara {

void showCurtain(Page& page) {
    const auto curtain = make<ClipLoadingIndicator>(page.tools.layers, *page.tools.bus);
    curtain->load();
    page.button("Close", 100, 140, [curtain] {
        curtain->show([curtain] { Runtime::application().tweens().delayedCall(1, [curtain] { curtain->hide(); }); });
    });
    page.listen("removedFromStage", [curtain](Event&) { curtain->removeFromParent(true); });
}

} // namespace olvara
