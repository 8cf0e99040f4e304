#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// Purchases for real money, and the offers that lead to them.
class ProductEvent : public GenericEvent {
public:
    static constexpr const char* REQUEST_PRODUCT_BUY = "requestProductBuy";
    static constexpr const char* PRODUCTS_LOADED = "productsLoaded";
    static constexpr const char* PRODUCTS_FAILED = "productsFailed";
    static constexpr const char* PAYMENT_SUCCESS = "paymentSuccess";
    static constexpr const char* PAYMENT_FAILED = "paymentFailed";
    static constexpr const char* DEAL_SUCCEED = "dealSucceed";
    static constexpr const char* SPECIAL_SALE_UPDATED = "specialSaleUpdated";
    static constexpr const char* PROGRESSIVE_SALE_UPDATED = "progressiveSaleUpdated";
    static constexpr const char* PROGRESSIVE_SALE_ENABLE = "progressiveSaleEnable";

    explicit ProductEvent(std::string type, const Value& data = {}) : GenericEvent(std::move(type)) { copyFrom(data); }

    std::string productId;
    std::string failureCode;

    const FieldTable& fields() const override;
};

} // namespace olvara
