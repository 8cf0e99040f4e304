#pragma once

#include "core/ui/Panel.h"

#include <map>

namespace olvara {

// Closed panels that are shown again instead of being built anew, one of each class.
class PanelsPool {
public:
    Ref<Panel> getPanel(const PanelClass& type); // a new one where there is none; it stays in the pool while it is open
    void poolPanel(const Ref<Panel>& panel);

private:
    std::map<const PanelClass*, Ref<Panel>> panels;
};

} // namespace olvara
