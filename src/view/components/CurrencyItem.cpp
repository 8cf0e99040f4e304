#include "view/components/CurrencyItem.h"

#include "controller/SetupMap.h"
#include "view/components/ViewParts.h"

#include <array>

namespace olvara {

namespace {

constexpr double kPale = 0.6;

// By the number of the sale day.
constexpr std::array kSaleLabels{"", "vday", "bfday", "sday", "regularday"};

} // namespace

CurrencyItem::CurrencyItem(int number, const Ref<ProductVO>& product, const std::string& currency, Button::Action onBuy)
    : product(product) {
    const ViewParts parts(*this, "CurrencyItem");
    const auto saleDay = static_cast<std::size_t>(SetupMap::FACEBOOK_SALE_MODE);
    parts.image("support", "panels/messageItem");
    parts.icon("icon", "icons/" + currency + std::to_string(number), true);
    parts.text("txtCurrency", product->award.toText());
    if (product->bonus != 0) {
        if (saleDay == 0)
            parts.text("txtBonus", textFor("panel_addCoins_save", {product->bonus}));
        parts.text("txtOldCost", product->cutOffPriceDisplay);
        parts.image("crossedLine", "panels/crossedLine");
    }
    buyButton = parts.button("buyButton", "panels/buyFriendButton", "", std::move(onBuy));
    buyButton->setLabel(product->priceDisplay);
    if (saleDay > 0 && saleDay < kSaleLabels.size()) {
        const std::string day = kSaleLabels[saleDay];
        parts.image(day + "_label", "panels/" + day + "label");
    }
    name = "CurrencyItem." + product->id; // each its own
    buyButton->name = name + ".buyButton";
    showState();
}

void CurrencyItem::showState() {
    setAlpha(product->active ? 1 : kPale);
    setBuyEnabled(true);
}

void CurrencyItem::setBuyEnabled(bool enabled) { buyButton->setEnabled(enabled && product->active); }

} // namespace olvara
