#include "model/vos/ProductVO.h"

#include "core/utils/StringUtil.h"

#include <cmath>

namespace olvara {

ProductVO::ProductVO(const Value& row, std::string type)
    : id(row["id"].toText()), type(std::move(type)), fbEnabled(row["fb"].toFlag()), iOSId(row["iOSId"].textOr("")),
      androidId(row["androidId"].textOr("")), amazonId(row["amazonId"].textOr("")), priceDisplay(row["price"].textOr("")),
      bonus(row["bonus"].toWhole()), award(row["award"]), locale(row["locale"].textOr("product_" + id)),
      originalAward(row["originalAward"].toWhole()), specialSale(row["specialSale"].textOr("")) {
    derivePrices();
    originalPrice = usdPrice = price;
    originalCurrency = currency;
}

void ProductVO::setPrice(std::string text) {
    priceDisplay = std::move(text);
    derivePrices();
}

void ProductVO::setBonus(int percent) {
    bonus = percent;
    derivePrices();
}

std::string ProductVO::storeId(const std::string& platform) const {
    return platform == "iOS" ? iOSId : platform == "Android" ? androidId : platform == "Amazon" ? amazonId : "";
}

void ProductVO::derivePrices() {
    if (priceDisplay.empty())
        return;
    price = StringUtil::extractAmount(priceDisplay);
    currency = StringUtil::extractCurrency(priceDisplay);
    isCurrencyBeforePrice = StringUtil::isCurrencyBeforeAmount(priceDisplay);
    if (bonus == 0)
        return;
    cutOffPrice = std::floor(100 * price * (1 + bonus / 100.0) + 0.5) / 100;
    const std::string amount = Value(cutOffPrice).toText();
    cutOffPriceDisplay = isCurrencyBeforePrice ? currency + amount : amount + currency;
}

} // namespace olvara
