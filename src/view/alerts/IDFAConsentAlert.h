#pragma once

#include "core/ui/Alert.h"

namespace olvara {

// Explains why the phone will ask about tracking, and then has it ask. After a no it opens once more, with {fyi: 1}, and says
// where the player can change that.
class IDFAConsentAlert : public Alert {
protected:
    void createChildren() override;

private:
    void askPhone();
};

} // namespace olvara
