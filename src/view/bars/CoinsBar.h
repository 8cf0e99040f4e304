#pragma once

#include "view/bars/BalanceBar.h"

namespace olvara {

// How many diamonds the player has. A tap opens the shop for more.
class CoinsBar : public BalanceBar {
public:
    CoinsBar();

private:
    void onTap() const;
    void showFreeCoin();
};

} // namespace olvara
