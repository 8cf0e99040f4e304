#pragma once

#include "core/vos/GenericVO.h"

namespace olvara {

// A gift that a friend has sent through the social network.
class MessageVO : public GenericVO {
public:
    std::string requestId; // at the social network
    std::string gift;      // a booster's name, "life" for a life
    int quantity = 0;
    std::string targetName, targetId, senderName, senderId;
    bool accepted = false; // in this run

    const FieldTable& fields() const override {
        static const FieldTable table{field("requestId", &MessageVO::requestId), field("gift", &MessageVO::gift),
                                      field("quantity", &MessageVO::quantity),   field("targetName", &MessageVO::targetName),
                                      field("targetId", &MessageVO::targetId),   field("senderName", &MessageVO::senderName),
                                      field("senderId", &MessageVO::senderId),   field("accepted", &MessageVO::accepted)};
        return table;
    }
};

} // namespace olvara
