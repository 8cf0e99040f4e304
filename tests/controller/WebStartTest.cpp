#include "controller/LoadController.h"
#include "controller/SetupMap.h"
#include "events/OpenAlertEvent.h"
#include "platform/files/Compression.h"
#include "platform/files/Files.h"
#include "platform/value/Amf3.h"
#include "server/GameServer.h"
#include "tests/controller/PlainAccount.h"
#include "tests/platform/TemporaryFolder.h"
#include "tests/support/TestShell.h"

#include <gmock/gmock.h>

namespace olvara {
namespace {

TEST(WebStart, TakesItsServersAndThePlayerFromTheHostingPage) {
    const TemporaryFolder folder;
    writeFile(folder.path / "assets/mobileData.bin", deflate(encodeAmf3(Value::object({{"CONFIG", Value::object({{"origin", "web"}})}}))));
    GameServer server({.port = 0, .assets = folder.path, .data = folder.path / "server"});
    const Value page = Value::object({{"apiPath", server.address() + "/api/"},
                                      {"gameServer", server.address() + "/gateway"},
                                      {"assetPath", server.address() + "/cdn"},
                                      {"fbid", "100000000099"},
                                      {"locale", "de"},
                                      {"isBuyer", "false"},
                                      {"introPackageOn", "true"},
                                      {"firstRun", "false"}});
    const Value services = Value::object({{"page", "present"}, {"pageParameters", page}});

    std::string error;
    TestShell shell(
        {.services = services},
        [] {
            PlainAccount::enter();
            Context::addService(kLoadController, [] { Context::provide<LoadController>(make<LoadController>()); });
        },
        Context::WEB_ENVIRONMENT);
    Context::dispatcher().listen(OpenAlertEvent::SERVER_ERROR_ALERT,
                                 [&](Event& event) { error = dynamic_cast<OpenAlertEvent&>(event).initObj["error"].toText(); });
    shell.run(2);
    EXPECT_EQ(Context::account().userId(), "100000000099");
    EXPECT_EQ(Context::account().locale(), "de");
    EXPECT_TRUE(SetupMap::DEAL_ALLOWED);
    EXPECT_EQ(Context::config()["origin"].toText(), "web");
    EXPECT_EQ(error, "alert_serverError_gameData") << "the page gave no password";
}

} // namespace
} // namespace olvara
