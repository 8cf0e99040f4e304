#include "model/GiftMessages.h"

#include "controller/CallsMap.h"
#include "controller/Context.h"
#include "events/HelperEvent.h"
#include "model/FriendsModel.h"
#include "model/HelpersModel.h"

#include <algorithm>

namespace olvara {

void GiftMessages::registerMessages(const Value& requests) {
    list.clear();
    if (requests.isNothing())
        return;
    for (const Value& request : requests.items()) {
        if (!request["data"]["gift"].toFlag())
            continue;
        const auto message = make<MessageVO>();
        message->requestId = request["id"].toText();
        message->targetId = request["to"]["id"].toText();
        message->targetName = request["to"]["name"].toText();
        message->senderId = request["from"]["id"].toText();
        message->senderName = request["from"]["name"].toText();
        message->gift = request["data"]["gift"].toText();
        message->quantity = request["data"]["qty"].toWhole();
        list.push_back(message);
    }
    send<HelperEvent>(HelperEvent::MESSAGES_CHANGE);
}

int GiftMessages::giftsPendingAccept() const {
    return static_cast<int>(std::ranges::count_if(list, [](const auto& message) { return !message->accepted; }));
}

void GiftMessages::markAccepted(const std::string& requestId) {
    for (const auto& message : list)
        if (message->requestId == requestId)
            message->accepted = true;
}

void GiftMessages::sendGiftBack(const Ref<MessageVO>& message) {
    std::erase(list, message);
    std::vector<std::string> friends{message->senderId};
    if (message->gift == HelpersModel::LIFE_GIFT)
        Context::friendsModel().sendLife(friends);
    else
        Context::callsMap().sendGifts(message->gift, friends);
    send<HelperEvent>(HelperEvent::MESSAGES_CHANGE);
}

} // namespace olvara
