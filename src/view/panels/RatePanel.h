#pragma once

#include "view/panels/AfterLevelPanel.h"

namespace olvara {

// Asks for a rating in the phone's store. Whoever agrees gets some diamonds, once for each kind of phone.
class RatePanel : public AfterLevelPanel {
protected:
    void createChildren() override;
};

} // namespace olvara
