#pragma once

#include "platform/value/Amf3.h"

namespace olvara {

// One packet of remote calls or of their answers, as it travels in the body of a POST. Values inside are AMF3; each
// begins new reference tables.
struct AmfPacket {
    struct Header {
        std::string name;
        bool mustUnderstand = false;
        Value value;
    };
    struct Message {
        std::string target;   // "LivesService.getLives" or "/1/onResult"
        std::string response; // "/1" or "null"
        Value value;          // arguments as a list; an answer as it is
    };
    std::vector<Header> headers;
    std::vector<Message> messages;
};

// Requests carry their arguments as a list of values, answers carry one value.
Bytes encodeRequest(const AmfPacket& packet);
Bytes encodeAnswer(const AmfPacket& packet);
AmfPacket decodeAmfPacket(std::span<const std::uint8_t> data); // throws DecodeError

} // namespace olvara
