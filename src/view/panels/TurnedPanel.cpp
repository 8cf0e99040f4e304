#include "view/panels/TurnedPanel.h"

#include "controller/Context.h"
#include "core/managers/PopUpManager.h"
#include "core/utils/AlignUtil.h"
#include "events/OpenPanelEvent.h"

namespace olvara {

namespace {

bool isStageUpright() { return AlignUtil::STAGE_WIDTH < AlignUtil::STAGE_HEIGHT; }

} // namespace

TurnedPanel::TurnedPanel(const char* request) : request(request), wasUpright(isStageUpright()) {}

void TurnedPanel::onResize(Panel& panel, const Value& initObj) const {
    if (isStageUpright() == wasUpright || panel.closing())
        return;
    Container& layer = *panel.parent();
    const int place = layer.indexOf(&panel);
    Context::popUpManager().removePanel(&panel);
    const int others = layer.childCount();
    send<OpenPanelEvent>(request, {{"initObj", initObj}});
    if (layer.childCount() > others)
        layer.addChildAt(layer.childAt(layer.childCount() - 1), place); // an alert may lie above it
}

} // namespace olvara
