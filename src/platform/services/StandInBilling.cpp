#include "platform/services/StandInBilling.h"

#include "platform/value/Json.h"

namespace olvara {

namespace {

constexpr std::string_view kSamplePrice = "€ 0.99";

Value listOf(const std::map<std::string, Value>& purchases) {
    Value list = Value::list();
    for (const auto& [product, purchase] : purchases)
        list.push(purchase);
    return list;
}

} // namespace

void StandInBilling::setUp(std::string, std::function<void(bool ok)> onAnswer) {
    answers.later([this, onAnswer = std::move(onAnswer)] { onAnswer(!outcomes.is("billing", "setUpFails")); });
}

void StandInBilling::products(std::vector<std::string> ids, std::function<void(const Value& products)> onAnswer,
                              std::function<void(const std::string&)>) {
    answers.later([this, ids = std::move(ids), onAnswer = std::move(onAnswer)] {
        Value found = Value::list();
        if (!outcomes.is("billing", "noProducts"))
            for (const std::string& id : ids)
                found.push(Value::object({{"id", id}, {"price", kSamplePrice}}));
        onAnswer(found);
    });
}

void StandInBilling::owned(std::function<void(const Value& purchases)> onAnswer, std::function<void(const std::string&)>) {
    answers.later([this, onAnswer = std::move(onAnswer)] { onAnswer(listOf(bought)); });
}

Value StandInBilling::purchaseOf(const std::string& productId, std::string_view state) {
    const std::string order = "ORDER-" + std::to_string(++orders);
    return Value::object({{"productId", productId},
                          {"transactionId", order},
                          {"receipt", "receipt of " + order},
                          {"state", state},
                          {"data", encodeJson(Value::object({{"orderId", order}, {"productId", productId}}))},
                          {"signature", "signature of " + order}});
}

void StandInBilling::buy(std::string productId) {
    answers.later([this, productId = std::move(productId)] {
        const std::string& outcome = outcomes.of("billing");
        if (outcome == "alreadyOwned") {
            bought.try_emplace(productId, purchaseOf(productId, "purchased"));
            dispatch("purchaseFailed", Value::object({{"code", "alreadyOwned"}, {"purchases", Value::list({bought[productId]})}}));
            return;
        }
        const bool says = outcome == "cancelled" || outcome == "failed" || outcome == "deferred";
        const Value purchase = purchaseOf(productId, says ? outcome : "purchased");
        if (!says)
            bought[productId] = purchase;
        dispatch("purchasesUpdated", Value::list({purchase}));
    });
}

void StandInBilling::consume(std::string productId, std::function<void(const Value& purchases)> onAnswer,
                             std::function<void(const std::string&)> onError) {
    answers.later([this, productId = std::move(productId), onAnswer = std::move(onAnswer), onError = std::move(onError)] {
        const auto purchase = bought.extract(productId);
        if (purchase.empty())
            onError("nothing of this product is owned");
        else
            onAnswer(Value::list({purchase.mapped()}));
    });
}

void StandInBilling::finish(Value purchase) { bought.erase(purchase["productId"].toText()); }

} // namespace olvara
