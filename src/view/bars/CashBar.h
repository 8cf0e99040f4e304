#pragma once

#include "view/bars/BalanceBar.h"

namespace olvara {

// How many coins the player has. They can't be bought, so it takes no taps.
class CashBar : public BalanceBar {
public:
    CashBar();
};

} // namespace olvara
