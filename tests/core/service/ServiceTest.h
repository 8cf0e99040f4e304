#pragma once

#include "core/service/RemoteService.h"
#include "platform/files/Digest.h"
#include "platform/value/Json.h"
#include "server/GameServer.h"
#include "tests/support/TestApplication.h"

#include <gmock/gmock.h>

namespace olvara {

// An application beside the game's server, and a guest who has just arrived there: 30 coins, 5 lives.
class ServiceTest : public testing::Test {
protected:
    ServiceTest() {
        server.clock().set(1767225600);
        RemoteService::SERVICES_GATEWAY = server.address() + "/gateway";
        RemoteService::GLOBAL_ERROR_DISPATCHER = bus;
        const Value answer = arrive();
        RemoteService::USERNAME = answer["userId"].toText();
        RemoteService::PASSWORD = answer["servicesHash"].toText();
        newCalls();
    }
    ~ServiceTest() override {
        for (std::string* setting : {&RemoteService::SERVICES_GATEWAY, &RemoteService::USERNAME, &RemoteService::PASSWORD})
            setting->clear();
    }

    void wait() { test.runUntilAnswered(); }

    int coins() { return server.record(RemoteService::USERNAME)->coins; }

    // The names of the calls that reached the server since the last look.
    std::vector<std::string> newCalls() {
        const auto received = server.received();
        std::vector<std::string> names;
        for (; seen < received.size(); ++seen)
            names.push_back(received[seen].call);
        return names;
    }

    TestApplication test;
    GameServer server{{.port = 0, .assets = test.folder / "assets", .data = test.folder / "server"}};
    const Ref<EventDispatcher> bus = make<EventDispatcher>();
    std::vector<std::string> errors; // types of the failures told on the bus

private:
    std::size_t seen = 0;

    Value arrive() {
        for (const char* type : {"serviceCallError", "serviceCallRetryFailure"})
            bus->listen(type, [this](Event& event) { errors.push_back(event.type); });
        HttpRequest request;
        request.address = server.address() + "/api//initMobiGuest";
        request.post = true;
        request.fields = {{"userId", ""}, {"hash", md5("0123456789abcdef0123456789abcdef")}};
        HttpHandlers handlers;
        Value answer;
        handlers.onComplete = [&](const HttpAnswer& got) { answer = decodeJson(got.text()); };
        test.application.http().send(request, handlers);
        wait();
        return answer;
    }
};

} // namespace olvara
