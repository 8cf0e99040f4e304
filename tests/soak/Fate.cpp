#include "tests/soak/Fate.h"

#include "driver/ServerDesk.h"
#include "platform/value/Json.h"

namespace olvara::soak {

namespace {

struct Device {
    int width, height; // pixels
    const char* services;
};
constexpr Device kDevices[] = {
    {2340, 1080, R"({"device": "android"})"}, {1080, 2340, R"({"device": "ios"})"},
    {1334, 750, R"({"device": "amazon"})"},   {1024, 768, R"({"device": "ios"})"},
    {760, 750, R"({"page": "present"})"},     {585, 1266, R"({"page": "present", "pageParameters": {"handheld": "true"}})"},
};
constexpr const char* kPerson = "100000000777"; // in the social network; the game doesn't know him yet

// Commands for the server.
constexpr const char* kPurses[] = {
    R"(set start {"coins": 0, "cash": 0, "lives": 2, "lifeSlots": 5})",
    R"(set start {"coins": 30, "cash": 100, "lives": 5, "lifeSlots": 5, "gifts": ["100000000001"]})",
    R"(set start {"coins": 400, "cash": 100000, "lives": 5, "lifeSlots": 5, "helpers": {"switch": 50, "smash": 50}, "gifts": ["100000000002"]})",
};
constexpr const char* kOffers[] = {
    "set init",
    R"(set init {"facebookSale": 2})",
    R"(set progressiveSale {"statusFlag": true, "saleId": "6001", "forceSaleFlag": true, "defaultClientCooldown": 300})",
};
constexpr unsigned kPrizes = 8; // of the daily spin
constexpr const char* kFailures[] = {
    R"(set fail {"CallsService.processCalls": ["500", 3]})",
    R"(set fail {"CallsService.processCalls": ["drop", 1], "LivesService.getLives": ["fault", 1]})",
    R"(set fail {"InitService.initGame": ["garbage", 1], "DailyBonusService.spin": ["500", 1]})",
};

// Commands for the phone, one after the other.
struct Mishap {
    unsigned share;
    std::vector<const char*> commands;
};
const Mishap kMishaps[] = {
    {3, {"turn"}},
    {1, {"background", "wait 1", "foreground"}},
    {1, {"background", "wait 400", "foreground"}},
    {1, {"resize 1024 768"}},
    {1, {"resize 1366 768"}},
    {1, {"resize 1080 2340"}},
    {2, {"late 1 5"}},
    {1, {"service network off"}},
    {1, {"service billing late"}},
    {1, {"service billing cancelled"}},
    {1, {"service billing failed"}},
    {1, {"service adverts fails"}},
    {1, {"service adverts dismissedThenCompleted"}},
    {1, {"service social cancelled"}},
};
constexpr const char* kWell[] = {
    "late 0 0", "service network on", "service billing purchased", "service adverts completedThenDismissed", "service social success",
};

} // namespace

void Fate::prepare(unsigned seed) {
    const Device& device = kDevices[seed % std::size(kDevices)];
    game.person = kPerson;
    game.width = device.width;
    game.height = device.height;
    game.services = decodeJson(device.services);
    for (const char* command : {chance.any(kPurses), chance.any(kOffers)})
        askServer(game.server(), command);
    game.server().set("spinRow", 1 + static_cast<int>(chance.below(kPrizes))); // else it throws dice of its own
}

void Fate::strike() {
    isWell = false;
    if (chance.oneIn(7)) {
        const char* const failure = chance.any(kFailures);
        hand.note(std::string("server ") + failure);
        askServer(game.server(), failure);
        return;
    }
    for (const char* command : chance.anyByShare(kMishaps).commands)
        hand.play(command);
}

void Fate::makeAllWell() {
    if (std::exchange(isWell, true))
        return;
    hand.note("all is well again");
    for (const char* command : kWell)
        game.ask(command);
    game.server().set("fail", {});
}

} // namespace olvara::soak
