#include "olvara/view/flat/panels/WideFrame.h"

#include "core/managers/LayoutManager.h"
#include "view/components/ViewParts.h"

namespace olvara {

void drawWideFrame(const ViewParts& parts) {
    if (LayoutManager::askRectangle(parts.key("support")).width == 0) {
        parts.image("support", "olvara/olvarasPanelBack");
    } else {
        parts.slicedImage("support", "panels/panelBack");
        parts.slicedImage("holder", "panels/holder");
    }
}

} // namespace olvara
