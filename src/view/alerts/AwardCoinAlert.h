#pragma once

#include "core/ui/Alert.h"

namespace olvara {

// Diamonds as a present. initObj: how many.
class AwardCoinAlert : public Alert {
protected:
    void createChildren() override;
};

} // namespace olvara
