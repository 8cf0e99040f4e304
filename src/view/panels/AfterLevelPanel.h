#pragma once

#include "core/ui/Panel.h"

namespace olvara {

// Base of the small panels that the hub shows after a level. When one closes, a lesson about the hub may follow.
class AfterLevelPanel : public Panel {
public:
    void close(std::function<void()> onClose = {}) override;
};

} // namespace olvara
