#pragma once

#include "core/ui/Panel.h"

namespace olvara {

// Offers a film for a few diamonds.
class VideoAdPanel : public Panel {
protected:
    void createChildren() override;
};

} // namespace olvara
