#include "server/FrontDoor.h"

#include "platform/value/Json.h"
#include "server/Failure.h"
#include "server/Gateway.h"
#include "server/HttpCalls.h"

namespace olvara::server {

namespace {

constexpr const char* kGateway = "/gateway";
constexpr int kNotFound = 404;
constexpr int kWrongMethod = 405;

// What is wrong with the address, written down like any call.
Value refuseAddress(const Request& request, bool isKnown) {
    if (isKnown)
        throw Refusal(request.path + " wants POST, not " + request.method, kWrongMethod);
    throw Refusal("there is nothing at " + request.path, kNotFound);
}

Reply replyOf(const Outcome& outcome) {
    Reply reply{.body = outcome.answer.isText() ? outcome.answer.toText() : encodeJson(outcome.answer), .delay = outcome.delay};
    if (outcome.refused)
        reply.status = outcome.refused;
    else if (outcome.failure == kError)
        reply.body = R"({"status":"error"})";
    spoil(reply, outcome.failure == kFault ? kStatus500 : outcome.failure);
    return reply;
}

} // namespace

Reply answerCall(Office& office, const Request& request) {
    office.settings.refresh();
    const bool isPost = request.method == "POST";
    if (isPost && request.path == kGateway)
        return answerPacket(office, request.body);

    const HttpCall* call = findHttpCall(request.path);
    const Form form(request.fields, request.file);
    if (!call || !isPost)
        return replyOf(office.perform({request.path, {}, form.fields}, [&](Desk&) {
            return refuseAddress(request, call || request.path == kGateway);
        }));

    const auto user = form.texts.find(call->player.empty() ? "userId" : call->player);
    return replyOf(office.perform({call->name, user == form.texts.end() ? "" : user->second,
                                   fieldsToWriteDown(*call, office.settings, form)},
                                  [&](Desk& desk) { return answerHttpCall(*call, desk, form); }));
}

} // namespace olvara::server
