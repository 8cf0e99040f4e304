#pragma once

#include "platform/value/Value.h"

#include <string>

namespace olvara {

// Tells the statistics of awards and of the rounds after the last level.
class StatsController : public Counted {
public:
    static constexpr const char* STATS_CURRENCY_TYPE_BOOSTER = "booster";
    static constexpr const char* STATS_CURRENCY_TYPE_SOFT = "soft";
    static constexpr const char* STATS_CURRENCY_TYPE_HARD = "hard";

    // Nothing for no amount and for no currency.
    void awardStat(const std::string& currency, int value, const std::string& type, const std::string& currencyType, int level = -1);
    void specialEventsStat(const std::string& action, bool completed);
    void addStatsEvent(const std::string& type, const Value& data);
};

} // namespace olvara
