#pragma once

#include "controller/CallsMap.h"

namespace olvara {

// The way to the servers and the social network on a phone.
class MobileCallsMap : public CallsMap {
public:
    // For a phone that is only played and has no record of its own: {os, manufacturer, model}.
    inline static Value SIMULATOR_DEVICE = Value::object({{"os", "Desktop"}, {"manufacturer", "Olvara"}, {"model", "Simulator"}});

    // The first call of a start, for an account or for a guest, who may be new.
    void initMobi(OnAnswer onAnswer, OnError onError);
    void initMobiGuest(OnAnswer onAnswer, OnError onError);

    // Moves what the guest has to the account that is logged in now.
    void mergeGuestToFB(const std::string& guestId, OnAnswer onAnswer, OnError onError);

    // Has the game's server look at the receipt of a store. product: {id, currency}. paymentData: {orderId, receipt, signature}, or
    // {userId, receiptId} for "Amazon".
    void verifyPayment(const Value& product, const Value& paymentData, const std::string& platform, OnAnswer onAnswer, OnError onError);

    void inviteFriends(const std::vector<std::string>& friends = {}) override;
    void rateGame() override;
    void likeMe() override { hasLiked = true; }
    void contactUs(const std::string& userName, const std::string& userId); // begins a mail to the support
};

} // namespace olvara
