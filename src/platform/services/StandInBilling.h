#pragma once

#include "platform/services/Answers.h"
#include "platform/services/Outcomes.h"
#include "platform/services/Services.h"

#include <filesystem>
#include <map>

namespace olvara {

// A store that sells every product it is asked for; nobody pays. What was bought is held until it is consumed, on an Apple device until it
// is finished, also over a restart: it stands in a file. Sends "sold" when the player has paid, whatever the game is told of it.
class StandInBilling : public BillingService {
public:
    // A program that has a catalogue tells what a product costs there.
    inline static std::function<std::string(const std::string& productId)> priceOf = [](const std::string&) { return "€ 0.99"; };

    StandInBilling(const Outcomes& outcomes, Answers& answers, std::filesystem::path rememberedIn);

    bool supported() const override { return !outcomes.is("billing", "unsupported"); }
    void setUp(std::string publicKey, std::function<void(bool ok)> onAnswer) override;
    void products(std::vector<std::string> ids, std::function<void(const Value& products)> onAnswer,
                  std::function<void(const std::string&)> onError) override;
    void owned(std::function<void(const Value& purchases)> onAnswer, std::function<void(const std::string&)> onError) override;
    void buy(std::string productId) override;
    void consume(std::string productId, std::function<void(const Value& purchases)> onAnswer,
                 std::function<void(const std::string&)> onError) override;
    void finish(Value purchase) override;

private:
    Value purchaseOf(const std::string& productId, std::string_view state);
    void remember() const;
    void tell(const Value& purchases, int turns); // so many turns later

    const Outcomes& outcomes;
    Answers& answers;
    const std::filesystem::path memory;  // empty: none
    std::map<std::string, Value> bought; // by product
    int orders = 0;
};

} // namespace olvara
