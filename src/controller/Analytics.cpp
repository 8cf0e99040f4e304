#include "controller/Analytics.h"

#include "controller/AboveController.h"
#include "controller/Account.h"
#include "controller/Context.h"
#include "controller/RequestFields.h"
#include "controller/SetupMap.h"
#include "core/Runtime.h"
#include "core/managers/StorageManager.h"
#include "core/service/Answers.h"
#include "core/service/Hashes.h"
#include "core/service/ScriptCaller.h"
#include "platform/services/Services.h"
#include "platform/value/Json.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace olvara {

namespace {

// Keys of the player's local state.
constexpr const char* kStats = "stats";
constexpr const char* kRelayStats = "awsStats";
constexpr const char* kPromoStats = "awsPromoStats";

constexpr const char* kAppStats = "appStats";
constexpr const char* kUserStats = "userStats";
constexpr const char* kOnlineStep = "log_online_users"; // told each time, too
constexpr const char* kDataStep = "loadedFBUserData";   // told of players who are new on this device only, too

constexpr double kRenewalLead = 2 * 3600 * 1000.0;  // milliseconds before the page's rights end
constexpr double kShortestRenewal = 60 * 1000.0;    // milliseconds

// Types that the relay knows by another name, or not at all.
constexpr std::array<std::pair<std::string_view, std::string_view>, 4> kRelayNames{
    {{"moves_delta", "moves_left"}, {"level_fail", "fail_reason"}, {"helper_pre", "helper"}, {"buyer_stats", ""}}};

// Types that the relay gets together with the place in the rounds after the last level.
constexpr std::array<std::string_view, 6> kLoopTypes{"attempts", "fail_reason", "moves_left", "helper", "helper_use", "event_award"};

std::string relayNameOf(const std::string& type) {
    const auto* renamed = std::ranges::find(kRelayNames, type, &decltype(kRelayNames)::value_type::first);
    return renamed == kRelayNames.end() ? type : std::string(renamed->second);
}

Value now() { return std::floor(Runtime::application().clock().unixSeconds()); }
std::string userId() { return Context::account().userId(); }

// "guest_Android"
std::string playerAt(const std::string& platform) {
    return (Context::isFBConnected() ? "facebook_" : "guest_") + (Context::isMobile() ? platform : "desktop");
}

std::string relayGameId() { return SetupMap::GAME_NAME + (Context::isMobile() ? "_" + platformCode() : std::string()); }

bool relayIsKnown() { return SetupMap::SEND_STATS && !Analytics::AWS_INIT_ENDPOINT.empty(); }
bool promoRelayIsKnown() { return SetupMap::SEND_STATS && !Analytics::AWS_XPROMO_INIT_ENDPOINT.empty(); }
bool statsEndpointIsKnown() { return SetupMap::SEND_STATS && !Analytics::STATS_ENDPOINT.empty(); }

void append(const char* key, const Value& record) {
    Value state = Context::storageManager().userData();
    if (!state[key].isList())
        state.set(key, Value::list());
    Value(state[key]).push(record);
    Context::storageManager().flushData();
}

// Takes a list out of the player's local state; absent where there is none.
Value take(const char* key) {
    Value state = Context::storageManager().userData();
    const Value list = state[key];
    state.remove(key);
    Context::storageManager().flushData();
    return list;
}

// What proves a post to a relay or the funnel, and whose it is.
Value signedFields(const std::string& user) {
    const Value token = socialToken();
    return Value::object({{"userId", user}, {"token", token}, {"hash", hashOf({token, user})}});
}

void addLoopFields(const std::string& type, Value record) {
    const LoopState loop = aboveController.loopState();
    if (!loop.isSetStarted || std::ranges::find(kLoopTypes, type) == kLoopTypes.end())
        return;
    record.set("event_type", "endgame");
    record.set("event_id", std::to_string(loop.set));
    record.set("event_step", std::to_string(loop.level));
    record.set("maxLevel", Context::account().maxCompletedLevel());
    if (record.has("attempt_number"))
        record.set("attempt_number", loop.failedAttempts + 1);
}

} // namespace

Analytics::Analytics() { SESSION_ID = uniqueHash(); }

void Analytics::generatePaymentSessionId() { PAYMENT_SESSION_ID = uniqueHash(); }

// Events that are collected

void Analytics::addStatsEvent(const std::string& type, Value data, std::string_view category) {
    if (const std::string relayName = relayNameOf(type); !relayName.empty())
        addAWSStatsEvent(relayName, data.deepCopy());
    if (type == "free_coin_award" || !statsEndpointIsKnown())
        return;

    data.set("gameId", SetupMap::GAME_NAME);
    data.set("uid", userId());
    data.set("platform", playerAt(platformName()));
    data.set("timestamp", now());
    data.set("session_id", SESSION_ID);

    Value state = Context::storageManager().userData();
    if (!state[kStats].isList())
        state.set(kStats, Value::list({Value::object({{"category", kAppStats}, {"items", Value::list()}}),
                                       Value::object({{"category", kUserStats}, {"items", Value::list()}})}));
    Value items = state[kStats][category == kAppStats ? 0 : 1]["items"];
    items.push(Value::object({{"type", type}, {"data", data}}));
    Context::storageManager().flushData();
}

void Analytics::sendStatsEvents() {
    sendAWSStatsEvents();
    if (!statsEndpointIsKnown())
        return;
    const Value stats = take(kStats);
    if (stats.isList())
        ScriptCaller::call(STATS_ENDPOINT, {}, {}, Value::object({{"data", encodeJson(Value::object({{"data", stats}}))}}));
}

void Analytics::addAWSStatsEvent(const std::string& type, Value data) {
    if (!relayIsKnown())
        return;
    data.set("gameId", relayGameId());
    data.set("uid", userId());
    data.set("platform", playerAt(platformCode()));
    data.set("timestamp", now());
    data.set("type", type);
    data.set("session_id", SESSION_ID);
    if (Context::isMobile())
        data.set("isGuest", !Context::isFBConnected());
    addLoopFields(type, data);
    append(kRelayStats, data);
}

void Analytics::sendAWSStatsEvents() {
    if (!relayIsKnown())
        return;
    const Value records = take(kRelayStats);
    if (!records.isList())
        return;
    const std::string json = encodeJson(records);
    PageService& page = Runtime::application().services().page();
    if (!Context::isMobile() && credentials.isObject() && IS_BROWSER_AWS_COMPAT && page.supported()) {
        page.call("postToRelay", {credentials["AccessKeyId"], credentials["SecretAccessKey"], credentials["SessionToken"], json});
    } else if (!AWS_RELAY_ENDPOINT.empty()) {
        Value fields = signedFields(userId());
        fields.set("data", json);
        ScriptCaller::call(AWS_RELAY_ENDPOINT, {}, {}, fields);
    }
}

void Analytics::addAWSPromoStatsEvent(Value data) {
    if (!promoRelayIsKnown())
        return;
    if (!promoSession.empty())
        data.set("session_hash", promoSession);
    data.set("src_game", SOURCE_GAME);
    data.set("src_platform", Context::isMobile() ? playerAt(platformCode()) : "desktop");
    data.set("timestamp", now());
    data.set("type", "xpromo_stats");
    data.set("uid", userId());
    append(kPromoStats, data);
}

void Analytics::sendAWSPromoStatsEvents() {
    if (!promoRelayIsKnown())
        return;
    const Value records = take(kPromoStats);
    if (!records.isList() || AWS_XPROMO_RELAY_ENDPOINT.empty())
        return;
    const std::string user = userId();
    ScriptCaller::call(AWS_XPROMO_RELAY_ENDPOINT, {}, {},
                       Value::object({{"userId", user}, {"token", ""}, {"hash", hashOf({user})}, {"data", encodeJson(records)}}));
}

void Analytics::specialEventsStat(const std::string& action, bool completed) {
    const LoopState loop = aboveController.loopState();
    const Value expiry = loop.expireTime == -1 ? Value(nullptr) : Value(loop.expireTime);
    addStatsEvent("special_events", Value::object({{"gameId", SetupMap::GAME_NAME},
                                                   {"round_hash", ROUND_HASH},
                                                   {"server", false},
                                                   {"action", action},
                                                   {"reason", ""},
                                                   {"event_type", "endgame"},
                                                   {"event_id", std::to_string(loop.set)},
                                                   {"completed", completed},
                                                   {"expiry_timestamp", expiry},
                                                   {"total_levels", loop.totalLevels},
                                                   {"num_levels_left", loop.levelsLeft},
                                                   {"set_num", loop.set}}));
}

// Steps that are told at once

void Analytics::funnel(const std::string& step, bool isPaymentFunnel, const std::string& fixedEndpoint) {
    const bool isStartStep = !isPaymentFunnel && fixedEndpoint.empty();
    const bool isMuted = !SetupMap::FIRST_RUN_FOR_FUNNEL || (disableStartFunnels && step != kDataStep);
    const std::string& endpoint = fixedEndpoint.empty() ? FUNNEL_ENDPOINT : fixedEndpoint;
    if (passedSteps.contains(step) || (isStartStep && isMuted) || endpoint.empty())
        return;

    const std::string user = userId().empty() ? Context::UNIDENTIFIED_ACCOUNT : userId();
    const std::string& device = Runtime::application().services().device().record().uniqueId;
    const Value record = Value::object({{"experiment_id", EXPERIMENT_ID},
                                        {"gameId", relayGameId()},
                                        {"session_id", SESSION_ID},
                                        {"timestamp", now()},
                                        {"uid", user},
                                        {"type", "funnel"},
                                        {"step_id", step},
                                        {"app_version", SetupMap::BUILD_VERSION},
                                        {"funnel_session_id", isPaymentFunnel ? PAYMENT_SESSION_ID : SESSION_ID},
                                        {"subtype", isPaymentFunnel ? "payment_panel" : "startup"},
                                        {"unique_device_id", SetupMap::MOBILE_SIMULATOR_TESTING ? SIMULATOR_DEVICE_ID : device}});
    Value fields = signedFields(user);
    fields.set("data", encodeJson(Value::list({record})));
    ScriptCaller::call(endpoint, {}, {}, fields);
    if (!isPaymentFunnel && step != kOnlineStep)
        passedSteps.insert(step);
}

// The hosting page's rights at the relays

void Analytics::initAWSStats() {
    credentials = {};
    if (relayIsKnown() && IS_BROWSER_AWS_COMPAT)
        askForCredentials();
}

void Analytics::askForCredentials() {
    const Weak<Analytics> self(this);
    const auto onAnswer = [self](const std::string& answer) {
        if (const auto analytics = self.lock())
            analytics->takeCredentials(answer);
    };
    ScriptCaller::call(AWS_INIT_ENDPOINT, onAnswer, {}, signedFields(userId()));
}

void Analytics::takeCredentials(const std::string& answer) {
    const Value record = readAnswer(answer);
    if (!record.isObject())
        return;
    credentials = record;
    Timers& timers = Runtime::application().timers();
    const double end = credentials["Expiration"].realOr(0) * 1000;
    const double left = end - kRenewalLead - static_cast<double>(timers.time().unixMilliseconds());
    timers.cancel(renewal);
    renewal = timers.after(std::max(left, kShortestRenewal), this, [this] { askForCredentials(); });
}

void Analytics::initAWSPromoStats() {
    promoSession = hashOf({Value(Runtime::application().clock().unixMilliseconds())});
    // The other games' relay answers with rights, too, but takes posts without them.
    if (promoRelayIsKnown() && IS_BROWSER_AWS_COMPAT)
        ScriptCaller::call(AWS_XPROMO_INIT_ENDPOINT, {}, {}, signedFields(userId()));
}

} // namespace olvara
