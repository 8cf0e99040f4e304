#pragma once

#include "olvara/view/flat/SalePanel.h"

namespace olvara {

// Asks whether the fish in the net is to be sold, and for how much.
class SellFishPanel : public SalePanel {
protected:
    void createChildren() override;

private:
    void createPicture();
};

} // namespace olvara
