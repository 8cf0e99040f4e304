#include "server/Gateway.h"

#include "platform/net/AmfPacket.h"
#include "server/DirectCalls.h"
#include "server/Failure.h"
#include "server/Refusal.h"

#include <algorithm>

namespace olvara::server {

namespace {

constexpr const char* kUserHeader = "userData";

AmfPacket decode(const std::string& packet) {
    try {
        return decodeAmfPacket({reinterpret_cast<const std::uint8_t*>(packet.data()), packet.size()});
    } catch (const DecodeError& error) {
        throw Refusal(error.what());
    }
}

Value userOf(const AmfPacket& packet) {
    const auto header = std::ranges::find(packet.headers, kUserHeader, &AmfPacket::Header::name);
    return header == packet.headers.end() ? Value() : header->value;
}

Value errorAnswer(const Value& reason) { return Value::object({{"status", "error"}, {"message", reason}}); }

AmfPacket::Message answerTo(const AmfPacket::Message& message, const Outcome& outcome) {
    if (outcome.failure == kFault)
        return {message.response + "/onStatus", "null", errorAnswer(kWanted)};
    if (outcome.failure == kError)
        return {message.response + "/onResult", "null", errorAnswer(kWanted)};
    return {message.response + "/onResult", "null", outcome.refused ? errorAnswer(outcome.answer) : outcome.answer};
}

// A call without arguments carries one null.
Value argumentsOf(const AmfPacket::Message& message, const DirectCall& call) {
    const bool isNull = message.value.size() == 1 && message.value[0].isNothing();
    return isNull && call.arguments.empty() ? Value::list() : message.value;
}

Value answerMessage(Desk& desk, const AmfPacket::Message& message, const Value& user) {
    const std::string userId = user["userId"].toText();
    desk.player = userId.empty() ? nullptr : desk.find(userId);
    if (!desk.player || user["password"].toText() != desk.office.credentials.passwordOf(userId))
        throw Refusal("login");
    const DirectCall* call = findDirectCall(message.target);
    if (!call)
        throw Refusal("there is no such call");
    const Value arguments = argumentsOf(message, *call);
    check(arguments, call->arguments);
    return call->answer(desk, arguments);
}

} // namespace

Reply answerPacket(Office& office, const std::string& body) {
    const AmfPacket packet = decode(body);
    const Value user = userOf(packet);

    Reply reply;
    AmfPacket answers;
    for (const AmfPacket::Message& message : packet.messages) {
        const Outcome outcome = office.perform({message.target, user["userId"].toText(), message.value},
                                               [&](Desk& desk) { return answerMessage(desk, message, user); });
        answers.messages.push_back(answerTo(message, outcome));
        reply.delay = std::max(reply.delay, outcome.delay);
        spoil(reply, outcome.failure);
    }
    if (reply.body.empty()) { // not spoiled
        const Bytes encoded = encodeAnswer(answers);
        reply.body.assign(encoded.begin(), encoded.end());
    }
    return reply;
}

} // namespace olvara::server
