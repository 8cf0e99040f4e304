#pragma once

#include "platform/time/Timers.h"
#include "platform/value/Value.h"

#include <functional>
#include <set>
#include <string>
#include <string_view>

namespace olvara {

// What the makers of the game learn of how it is played. Events are collected in the player's local state and sent now and then
// in two forms, to the endpoint for statistics and to the relay for analyses; steps of the way through the start and through the
// shop are sent at once. Where no endpoint is known nothing is collected.
class Analytics : public Counted {
public:
    // Where to; out of the server's first answer.
    inline static std::string STATS_ENDPOINT, FUNNEL_ENDPOINT;
    inline static std::string AWS_INIT_ENDPOINT, AWS_RELAY_ENDPOINT; // the relay
    inline static std::string AWS_XPROMO_INIT_ENDPOINT, AWS_XPROMO_RELAY_ENDPOINT; // the relay for the other games' pictures
    inline static bool IS_BROWSER_AWS_COMPAT = false;                              // the hosting page can reach the relay itself

    // What many records tell.
    inline static std::string EXPERIMENT_ID;
    inline static std::string ROUND_HASH;        // of the present attempt at a level
    inline static bool isBuyer = false;          // something was bought in this attempt
    inline static int movesLeftAtEnding = 0;     // when the level was won
    inline static std::string SESSION_ID;        // of this run
    inline static std::string PAYMENT_SESSION_ID; // of the shop's panel that was opened last
    inline static bool disableStartFunnels = false; // the player is new on this device only

    inline static std::string SOURCE_GAME = "olvara";              // this game among the maker's others
    inline static std::string SIMULATOR_DEVICE_ID = "olvara-desktop"; // for a phone that is only played

    Analytics();

    // data: an object, which gets the fields that every record has.
    void addStatsEvent(const std::string& type, Value data, std::string_view category = "appStats");
    void sendStatsEvents();

    void addAWSStatsEvent(const std::string& type, Value data); // for the relay alone
    void sendAWSStatsEvents();
    void addAWSPromoStatsEvent(Value data);
    void sendAWSPromoStatsEvents();

    // A step on the way of new players through the start, told once in a run, or of any player through the shop, told each time.
    void funnel(const std::string& step, bool isPaymentFunnel = false, const std::string& fixedEndpoint = {});
    void specialEventsStat(const std::string& action, bool completed); // the rounds after the last level
    static void generatePaymentSessionId();

    // Ask for the hosting page's rights at the relays.
    void initAWSStats();
    void initAWSPromoStats();

private:
    void askForCredentials();
    void takeCredentials(const std::string& answer);

    std::set<std::string> passedSteps;
    Value credentials; // of the page, for the relay; in memory only
    std::string promoSession;
    Timers::Id renewal = 0;
};

} // namespace olvara
