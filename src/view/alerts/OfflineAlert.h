#pragma once

#include "core/ui/Alert.h"

namespace olvara {

// The device is offline. With any initObj it says that what the player wants needs a connection.
class OfflineAlert : public Alert {
protected:
    void createChildren() override;
};

} // namespace olvara
