#pragma once

#include "core/ui/Button.h"

namespace olvara {

// The hub's food button. Without a hungry fish it offers to make them hungry.
class Feeder : public Container {
public:
    Feeder();

    bool isEnabled() const { return enabled; }
    void setEnabled(bool isEnabled);

private:
    void onTap();

    Ref<Button> button;
    bool enabled = true, justFed = false;
};

} // namespace olvara
