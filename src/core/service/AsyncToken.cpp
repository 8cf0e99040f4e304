#include "core/service/AsyncToken.h"

namespace olvara {

Ref<AsyncToken> AsyncToken::watch(const Ref<AsyncToken>& token, Handler onResponse, Handler onError) {
    token->addResponder(Responder(std::move(onResponse), std::move(onError)));
    return token;
}

Ref<AsyncToken> AsyncToken::multiWatch(const Ref<AsyncToken>& token, const std::vector<Handler>& onResponse,
                                       const std::vector<Handler>& onError) {
    for (std::size_t i = 0; i < onResponse.size(); ++i)
        watch(token, onResponse[i], i < onError.size() ? onError[i] : nullptr);
    return token;
}

void AsyncToken::applyResult(const Value& result) {
    lastResult = result;
    const std::vector<Responder> told = all; // one of them may add another
    for (const Responder& responder : told)
        responder.result(result);
}

void AsyncToken::applyFault(const Value& info) {
    const std::vector<Responder> told = all;
    for (const Responder& responder : told)
        responder.fault(info);
}

} // namespace olvara
