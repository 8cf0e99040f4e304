#pragma once

#include "view/bars/SaleBar.h"

namespace olvara {

// The hub's button of the treasure pack.
class ProgressiveSaleBar : public SaleBar {
public:
    ProgressiveSaleBar();
};

} // namespace olvara
