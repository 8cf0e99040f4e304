#include "server/Gifts.h"

namespace olvara::server {

namespace {

constexpr int kRequestIdDigits = 16;
constexpr double kHour = 3600;

Value personAnswer(const std::string& id, const std::string& name) { return Value::object({{"id", id}, {"name", name}}); }

} // namespace

Value socialData(Desk& desk, const Form&) {
    const Player& player = *desk.player;
    Value requests = Value::list();
    for (const auto& [requestId, gift] : player.gifts)
        requests.push(Value::object({{"id", requestId},
                                     {"to", personAnswer(player.userId, player.username)},
                                     {"from", personAnswer(gift.senderId, gift.senderName)},
                                     {"data", Value::object({{"gift", gift.booster}, {"qty", gift.quantity}})}}));
    return Value::object({{"userQuery", Value::object({{"inviteFriends", desk.office.settings["invitable"]}})},
                          {"appQuery", Value::object({{"appRequests", requests}})}});
}

void deliver(Player& receiver, const Gift& gift) { receiver.gifts[randomHex(kRequestIdDigits)] = gift; }

Value sendGift(Desk& desk, const Form& form) {
    const Value& gift = form.fields["payload"];
    for (const Value& friendId : form.fields["dst_users"].items()) {
        const Ref<Player> receiver = desk.find(friendId.toText());
        if (!receiver)
            continue;
        deliver(*receiver, {desk.player->userId, desk.player->username, gift["gift"].toText(), gift["qty"].toWhole()});
        waitWithNextLife(desk, receiver->userId);
    }
    return "ok";
}

Value deleteGifts(Desk& desk, const Form& form) {
    for (const Value& requestId : form.fields["requestIdsJSON"].items())
        for (const std::string& holder : desk.office.players.holdersOfGift(requestId.toText()))
            desk.find(holder)->gifts.erase(requestId.toText());
    return "ok";
}

void waitWithNextLife(Desk& desk, const std::string& friendId) {
    desk.player->lifeGiftFrom[friendId] = desk.now + desk.office.gameData.config("SEND_LIFE_COOLDOWN") * kHour;
}

} // namespace olvara::server
