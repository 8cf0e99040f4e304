#include "model/SamplePrices.h"

#include "controller/Context.h"
#include "core/managers/LangManager.h"
#include "core/utils/StringUtil.h"
#include "model/ProductsModel.h"

#include <algorithm>
#include <cmath>

namespace olvara {

namespace {

// One row for each language; %0 stands for the amount.
struct Money {
    std::string_view locale;
    const char* spelling;
    int forDollar; // roughly what one dollar is
    char decimalMark;
};
constexpr Money kMoney[] = {
    {"en", "$%0", 1, '.'},       {"es", "%0\u00A0€", 1, ','},   {"de", "%0\u00A0€", 1, ','},   {"fr", "%0\u00A0€", 1, ','},
    {"nl", "€\u00A0%0", 1, ','}, {"it", "%0\u00A0€", 1, ','},   {"pt", "%0\u00A0€", 1, ','},   {"tr", "₺%0", 40, ','},
    {"el", "%0\u00A0€", 1, ','}, {"sv", "%0\u00A0kr", 10, ','}, {"nb", "%0\u00A0kr", 10, ','},
};

std::string spelled(double dollars, const Money& money) {
    const int cents = static_cast<int>(std::lround(dollars * money.forDollar * 100));
    const std::string amount = std::to_string(cents / 100) + money.decimalMark + StringUtil::getDigitString(cents % 100, 2);
    return StringUtil::replace(money.spelling, "%0", amount);
}

} // namespace

std::string samplePriceOf(const std::string& storeId) {
    const auto product = Context::productsModel().getProductByStoreId(storeId);
    const auto money = std::ranges::find(kMoney, Context::langManager().locale(), &Money::locale);
    return product ? spelled(product->usdPrice, money == std::end(kMoney) ? kMoney[0] : *money) : "";
}

} // namespace olvara
