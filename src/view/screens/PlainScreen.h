#pragma once

#include "core/ui/Screen.h"

namespace olvara {

// Stands in for a screen that isn't built yet: shows its name and a way back.
class PlainScreen : public Screen {
public:
    void show(const Value& newInitObj = {}) override;

private:
    void createChildren();
};

} // namespace olvara
