#pragma once

#include "controller/MobileCallsMap.h"
#include "controller/RequestFields.h"
#include "controller/SetupMap.h"
#include "core/managers/StorageManager.h"
#include "platform/services/DesktopSystem.h"
#include "platform/services/StandInPage.h"
#include "platform/services/StandInServices.h"
#include "platform/value/Json.h"
#include "server/GameServer.h"
#include "tests/support/TestShell.h"

#include <gmock/gmock.h>

namespace olvara {

// The game's services on an Android phone, or on the web, beside the game's server. A guest plays.
class CallsScene : public testing::Test {
protected:
    explicit CallsScene(const char* environment = Context::MOBILE_ENVIRONMENT, const Value& phone = {})
        : shell(settingsFor(phone), enterCalls, environment) {
        server.clock().set(1767225600);
        SetupMap::PLATFORM = "Android";
        SetupMap::SECRET_KEY = "0123456789abcdef0123456789abcdef";
        SetupMap::API_PATH = server.address() + "/api/";
        RemoteService::SERVICES_GATEWAY = server.address() + "/gateway";
        arrive();
    }
    ~CallsScene() override {
        SetupMap::PLATFORM = "OtherOS";
        for (std::string* setting : {&SetupMap::SECRET_KEY, &SetupMap::API_PATH, &RemoteService::SERVICES_GATEWAY, &RemoteService::USERNAME,
                                     &RemoteService::PASSWORD})
            setting->clear();
    }

    // As a new guest.
    void arrive() {
        calls().initMobiGuest(
            [](const std::string& text) {
                const Value answer = decodeJson(text);
                Context::account().setFacebookId(answer["userId"].toText());
                RemoteService::USERNAME = answer["userId"].toText();
                RemoteService::PASSWORD = answer["servicesHash"].toText();
            },
            [] { ADD_FAILURE(); });
        wait();
    }

    // Lets every answer come.
    void wait() { shell.test.runUntilAnswered(); }

    // What reached the server since the last look.
    std::vector<server::Received> news() {
        const auto all = server.received();
        const std::vector<server::Received> fresh(all.begin() + static_cast<std::ptrdiff_t>(seen), all.end());
        seen = all.size();
        return fresh;
    }
    // The same as names and fields: "/changeLocale {…}".
    std::vector<std::string> newCalls() {
        std::vector<std::string> texts;
        for (const auto& received : news())
            texts.push_back(received.call + " " + encodeJson(received.fields));
        return texts;
    }

    void logInToNetwork(const std::string& id = "100000000099") {
        Context::account().setFacebookId(id);
        Context::account().setToken("T");
    }

    MobileCallsMap& calls() { return *Context::mobileCallsMap(); }
    StandInServices& phone() { return dynamic_cast<StandInServices&>(shell.test.application.services()); }
    std::string opened() { return dynamic_cast<DesktopSystem&>(phone().system()).lastOpened; }

    TestShell shell;
    GameServer server{{.port = 0, .assets = shell.test.folder / "assets", .data = shell.test.folder / "server"}};

private:
    static ApplicationSettings settingsFor(const Value& phone) {
        ApplicationSettings settings;
        settings.services = phone.isObject() ? phone : Value::object();
        settings.services.set("opensAddresses", false);
        return settings;
    }

    static void enterCalls() {
        Context::addService(kLoadController, [] {}); // no start
        Context::addService(kCallsMap, [] {
            const auto calls = make<MobileCallsMap>();
            Context::provide<CallsMap>(calls);
            Context::provide<MobileCallsMap>(calls);
        });
    }

    std::size_t seen = 0;
};

} // namespace olvara
