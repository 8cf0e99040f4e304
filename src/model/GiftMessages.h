#pragma once

#include "model/vos/MessageVO.h"
#include "platform/event/EventDispatcher.h"

#include <string>
#include <vector>

namespace olvara {

// The gifts of friends that wait to be accepted or answered.
class GiftMessages : public Counted {
public:
    void registerMessages(const Value& requests); // in place of the old ones; nothing: the player has left the social network
    const std::vector<Ref<MessageVO>>& messages() const { return list; }
    bool hasMessages() const { return !list.empty(); }
    int giftsPendingAccept() const;
    void markAccepted(const std::string& requestId);
    void sendGiftBack(const Ref<MessageVO>& message); // the same to its sender

private:
    std::vector<Ref<MessageVO>> list;
};

} // namespace olvara
