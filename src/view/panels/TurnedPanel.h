#pragma once

#include "core/ui/Panel.h"

namespace olvara {

// A member of a panel that has other places on an upright phone: when the phone is turned, the panel opens anew.
class TurnedPanel {
public:
    explicit TurnedPanel(const char* request); // that opens it, of OpenPanelEvent

    bool isUpright() const { return wasUpright; }
    void onResize(Panel& panel, const Value& initObj = {}) const; // initObj: for the new one

private:
    const char* const request;
    const bool wasUpright;
};

} // namespace olvara
