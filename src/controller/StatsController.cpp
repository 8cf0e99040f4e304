#include "controller/StatsController.h"

#include "controller/Analytics.h"
#include "controller/Context.h"
#include "controller/SetupMap.h"

namespace olvara {

void StatsController::awardStat(const std::string& currency, int value, const std::string& type, const std::string& currencyType,
                                int level) {
    if (value == 0 || currency.empty())
        return;
    addStatsEvent("event_award", Value::object({{"gameId", SetupMap::GAME_NAME},
                                                {"currency_name", currency},
                                                {"currency_val", value},
                                                {"award_type", type},
                                                {"currency_type", currencyType},
                                                {"level_id", level},
                                                {"round_hash", Analytics::ROUND_HASH}}));
}

void StatsController::specialEventsStat(const std::string& action, bool completed) {
    Context::analytics().specialEventsStat(action, completed);
}

void StatsController::addStatsEvent(const std::string& type, const Value& data) { Context::analytics().addStatsEvent(type, data); }

} // namespace olvara
