#pragma once

#include "core/ui/Panel.h"

namespace olvara {

// Asks whether the game may post on the social network. initObj: the name of the permission.
class PermissionsPanel : public Panel {
public:
    void close(std::function<void()> onClose = {}) override;

protected:
    void createChildren() override;
};

} // namespace olvara
