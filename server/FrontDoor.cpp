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

[[noreturn]] void refuseAddress(const Request& request) {
    if (request.path == kGateway || findHttpCall(request.path))
        throw Refusal(request.path + " wants POST, not " + request.method, kWrongMethod);
    throw Refusal("there is nothing at " + request.path, kNotFound);
}

std::string userNamedIn(const HttpCall& call, const Form& form) {
    const auto user = form.texts.find(call.player.empty() ? "userId" : call.player);
    return user == form.texts.end() ? "" : user->second;
}

Reply replyOf(const Outcome& outcome) {
    Reply reply;
    reply.body = outcome.answer.isText() ? outcome.answer.toText() : encodeJson(outcome.answer);
    reply.delay = outcome.delay;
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

    const Form form(request.fields, request.file);
    const HttpCall* call = isPost ? findHttpCall(request.path) : nullptr;
    if (!call)
        return replyOf(office.perform({request.path, {}, form.fields}, [&](Desk&) -> Value { refuseAddress(request); }));
    return replyOf(office.perform({call->name, userNamedIn(*call, form), fieldsToWriteDown(*call, office, form)},
                                  [&](Desk& desk) { return answerHttpCall(*call, desk, form); }));
}

} // namespace olvara::server
