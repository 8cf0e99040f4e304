#pragma once

#include "core/ui/Alert.h"

namespace olvara {

// Something can't be paid. Diamonds can be bought, coins are earned in the next level. A running level waits meanwhile.
//
// initObj: the missing currency, "coins" or "cash"
class NoCurrencyAlert : public Alert {
public:
    void close(std::function<void()> onClose = {}) override;

protected:
    void createChildren() override;

private:
    void earnCash();
    void buyCoins();
};

} // namespace olvara
