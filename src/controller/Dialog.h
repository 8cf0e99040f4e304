#pragma once

#include "core/ui/Panel.h"

#include <optional>

namespace olvara {

// What is special about a dialog. What isn't said here is with it as with all others.
struct DialogRules {
    bool keepsSize = false;               // others are shrunk into a smaller screen
    bool withoutBackdrop = false;         // doesn't dim what is beneath
    bool onlyOne = false;                 // a second one doesn't open
    std::optional<Point> place = {};      // from the middle of the stage, whatever the request says
    std::optional<Point> fitMargins = {}; // that it keeps from the edges of a smaller screen
    double delay = 0;                     // seconds from the request to the dialog, which is then always centred and new
    bool (*allowed)() = nullptr;          // while this says no, requests are dropped
    bool openedElsewhere = false;         // another dialog hears the request while it is open
};

// A row in the table of views: a panel or an alert.
struct Dialog {
    const char* name; // the request for it
    const PanelClass* type = nullptr; // none: it opens nothing, and the log says so
    DialogRules rules = {};
};

} // namespace olvara
