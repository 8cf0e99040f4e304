#pragma once

#include "platform/event/EventDispatcher.h"
#include "platform/net/Http.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace olvara {

// Calls functions of a server. A failure on the way is told only as a "netStatus" event (DataEvent with "level" "error"
// and a "code": "callFailed" or "badAnswer") on the connection; results and faults of the server go to the call they
// answer. A connection lives at least as long as its calls.
class RemotingConnection : public EventDispatcher {
public:
    explicit RemotingConnection(Http& http) : http(http) {}

    void connect(std::string address) { gateway = std::move(address); }
    void setHeader(const std::string& name, Value value); // replaces the one of that name; absent removes it
    // Without arguments a single null is sent.
    void call(std::string target, std::vector<Value> arguments, std::function<void(const Value&)> onResult,
              std::function<void(const Value&)> onFault);
    void close(); // no answer is told any more

private:
    struct Call {
        int number;
        std::function<void(const Value&)> onResult;
        std::function<void(const Value&)> onFault;
    };
    void takeAnswer(const Call& call, const HttpAnswer& answer);
    void tellFailure(const char* code);

    Http& http;
    std::string gateway;
    std::vector<std::pair<std::string, Value>> headers;
    std::map<int, Http::Id> running; // requests by the number of their call
    int calls = 0;
};

} // namespace olvara
