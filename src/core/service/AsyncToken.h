#pragma once

#include "platform/value/Value.h"

#include <functional>
#include <vector>

namespace olvara {

// What to do with the answer to a call, and what when it fails. Either may be left out.
class Responder {
public:
    using Handler = std::function<void(const Value&)>;
    explicit Responder(Handler onResult, Handler onFault = {}) : onResult(std::move(onResult)), onFault(std::move(onFault)) {}

    void result(const Value& data) const {
        if (onResult)
            onResult(data);
    }
    void fault(const Value& info) const {
        if (onFault)
            onFault(info);
    }

private:
    Handler onResult, onFault;
};

// A call whose answer is still to come. Everybody who waits for it is told, in the order of their coming:
//
//     AsyncToken::watch(service->call("getLives"), [this](const Value& lives) { … });
class AsyncToken : public Counted {
public:
    using Handler = Responder::Handler;

    static Ref<AsyncToken> watch(const Ref<AsyncToken>& token, Handler onResponse, Handler onError = {});
    // One responder for each entry of onResponse, with the entry of onError at the same place.
    static Ref<AsyncToken> multiWatch(const Ref<AsyncToken>& token, const std::vector<Handler>& onResponse,
                                      const std::vector<Handler>& onError = {});

    void addResponder(Responder responder) { all.push_back(std::move(responder)); }
    bool hasResponder() const { return !all.empty(); }
    const std::vector<Responder>& responders() const { return all; }

    const Value& result() const { return lastResult; }
    void setResult(const Value& result) { lastResult = result; }

    void applyResult(const Value& result);
    void applyFault(const Value& info);

private:
    std::vector<Responder> all;
    Value lastResult;
};

} // namespace olvara
