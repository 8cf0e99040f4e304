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
    int next = layer.indexOf(&panel) + 1;
    while (next < layer.childCount() && !as<Panel>(layer.childAt(next)))
        ++next;
    const Ref<DisplayObject> above = next < layer.childCount() ? layer.childAt(next) : nullptr; // an alert
    Context::popUpManager().removePanel(&panel);
    const int others = layer.childCount();
    send<OpenPanelEvent>(request, {{"initObj", initObj}});
    const Ref<Panel> turned = layer.childCount() > others ? as<Panel>(layer.childAt(layer.childCount() - 1)) : nullptr;
    if (!turned)
        return;
    Context::popUpManager().settle(*turned); // a lesson may point at what stands on it
    if (above)
        layer.addChildAt(turned, layer.indexOf(above.get()));
}

} // namespace olvara
