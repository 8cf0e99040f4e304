#pragma once

#include "core/service/AsyncToken.h"
#include "platform/event/EventDispatcher.h"

#include <functional>
#include <string>
#include <vector>

namespace olvara {

class RemotingConnection;

// One service of the game's server, whose methods are called by name:
//
//     AsyncToken::watch(make<RemoteService>("InitService")->call("initGame"), onPlayer, onFailure);
//
// Every failure is also told on the application's bus, as a ServiceErrorEvent.
class RemoteService : public EventDispatcher {
public:
    static constexpr const char* HEADER_NAME = "userData"; // says with each call who plays

    inline static std::string SERVICES_GATEWAY; // where the services are, unless one is made with an address of its own
    inline static std::string USERNAME;
    inline static std::string PASSWORD;
    inline static std::function<bool()> GUEST_GETTER;
    inline static Weak<EventDispatcher> GLOBAL_ERROR_DISPATCHER;

    explicit RemoteService(std::string serviceName = {}, const std::string& gateway = {});
    ~RemoteService() override;

    Ref<AsyncToken> call(const std::string& method, const std::vector<Value>& arguments = {});
    void dispose(); // nobody is told of calls under way any more

private:
    void takeAnswer(const Ref<AsyncToken>& token, const Value& answer);
    void fail(const Ref<AsyncToken>& token, const Value& info);
    void onStatus(DataEvent& event);

    const std::string serviceName;
    Ref<RemotingConnection> connection;
    Ref<AsyncToken> lastCallToken; // a failure on the way can't be told from others: it counts for the latest call
};

} // namespace olvara
