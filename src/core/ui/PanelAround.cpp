#include "core/ui/PanelAround.h"

namespace olvara {

Panel* panelAround(const DisplayObject& view) {
    for (Container* above = view.parent(); above; above = above->parent())
        if (auto* const panel = dynamic_cast<Panel*>(above))
            return panel;
    return nullptr;
}

} // namespace olvara
