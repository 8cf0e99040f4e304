#pragma once

#include "view/bars/SaleBar.h"

namespace olvara {

// The button of the exclusive offer, in the hub and in a level.
class SpecialSaleBar : public SaleBar {
public:
    SpecialSaleBar();
};

} // namespace olvara
