#include "core/managers/PanelsPool.h"

namespace olvara {

Ref<Panel> PanelsPool::getPanel(const PanelClass& type) {
    const auto found = panels.find(&type);
    if (found != panels.end() && found->second->disposed())
        panels.erase(found);
    else if (found != panels.end()) {
        found->second->refresh();
        return found->second;
    }
    return type.make();
}

void PanelsPool::poolPanel(const Ref<Panel>& panel) { panels[panel->type] = panel; }

} // namespace olvara
