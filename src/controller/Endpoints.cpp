#include "controller/Endpoints.h"

#include "controller/Analytics.h"
#include "controller/LoadController.h"
#include "core/utils/LogUtil.h"

namespace olvara {

namespace {

struct Endpoint {
    std::string& address;
    const char* inAnswer;
    const char* onPage;
};

const Endpoint kEndpoints[] = {
    {Analytics::EXPERIMENT_ID, "experimentId", "experimentId"},
    {LoadController::CROSS_PROMOTION_ENDPOINT, "crossPromoEndpoint", "crossPromoEndpoint"},
    {Analytics::STATS_ENDPOINT, "mobileStatsEndpoint", "statsEndpoint"},
    {Analytics::FUNNEL_ENDPOINT, "awsRelayEndpoint", "funnelEndpoint"},
    {Analytics::AWS_INIT_ENDPOINT, "awsInitEndpoint", "awsInitEndpoint"},
    {Analytics::AWS_RELAY_ENDPOINT, "awsRelayEndpoint", "awsRelayEndpoint"},
    {Analytics::AWS_XPROMO_INIT_ENDPOINT, "awsXpromoInitEndpoint", "awsXpromoInitEndpoint"},
    {Analytics::AWS_XPROMO_RELAY_ENDPOINT, "awsXpromoRelayEndpoint", "awsXpromoRelayEndpoint"},
    {LogUtil::REMOTE_LOGGING_ENDPOINT, "loggingEndpoint", "loggingEndpoint"},
};

void take(const Value& source, const char* Endpoint::* name) {
    for (const Endpoint& endpoint : kEndpoints)
        endpoint.address = source[endpoint.*name].toText();
}

} // namespace

void takeEndpointsOfAnswer(const Value& answer) { take(answer, &Endpoint::inAnswer); }
void takeEndpointsOfPage(const Value& parameters) { take(parameters, &Endpoint::onPage); }

} // namespace olvara
