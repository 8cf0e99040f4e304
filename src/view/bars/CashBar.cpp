#include "view/bars/CashBar.h"

#include "model/PlayerRecord.h"
#include "view/components/ViewParts.h"

namespace olvara {

CashBar::CashBar() : BalanceBar(PlayerRecord::CASH_CURRENCY) {
    const ViewParts parts(*this, "CashBar");
    parts.image("cashBar", "bars/cashBar");
    showBalance(parts.text("txtCash", ""));
}

} // namespace olvara
