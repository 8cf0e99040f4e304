#pragma once

#include "core/ui/Alert.h"

namespace olvara {

// The player's underwater scenes were brought into the shape of a new version.
class OlvaraUpdatedAlert : public Alert {
protected:
    void createChildren() override;
};

} // namespace olvara
