#pragma once

#include "platform/event/EventDispatcher.h"
#include "platform/net/Http.h"

#include <functional>
#include <string>
#include <vector>

namespace olvara {

// Calls functions of a server. A failure on the way is told only as a "netStatus" event (DataEvent with "level" and
// "code") on the connection; results and faults of the server go to the call they answer.
class RemotingConnection : public EventDispatcher {
public:
    explicit RemotingConnection(Http& http) : http(http) {}

    void connect(std::string address) { gateway = std::move(address); }
    void setHeader(const std::string& name, Value value); // replaces the one of that name; absent removes it
    void call(std::string target, std::vector<Value> arguments, std::function<void(const Value&)> onResult,
              std::function<void(const Value&)> onFault);
    void close(); // no answer is told any more

private:
    Http& http;
    std::string gateway;
    std::vector<std::pair<std::string, Value>> headers;
    std::vector<Http::Id> running;
    int calls = 0;
};

} // namespace olvara
