#pragma once

#include "events/DialogRequest.h"

namespace olvara {

// Asks for an alert. The type is its name.
class OpenAlertEvent : public DialogRequest {
public:
    static constexpr const char* IDFA_CONSENT_ALERT = "idfaConsentAlert";
    static constexpr const char* AWARD_COIN_ALERT = "awardCoinAlert";
    static constexpr const char* EXIT_GAME_ALERT = "exitGameAlert";
    static constexpr const char* LEVEL_GOAL_ALERT = "levelGoalAlert";
    static constexpr const char* NO_CURRENCY_ALERT = "noCurrencyAlert";
    static constexpr const char* OUT_OF_CASH_ALERT = "outOfCashAlert";
    static constexpr const char* NO_LIVES_ALERT = "noLivesAlert";
    static constexpr const char* NO_POSSIBLE_MOVES_ALERT = "noPossibleMovesAlert";
    static constexpr const char* MOVES_BLOW_ALERT = "movesBlowAlert";
    static constexpr const char* OUT_OF_MOVES_ALERT = "outOfMovesAlert";
    static constexpr const char* PAUSED_GAME_ALERT = "pausedGameAlert";
    static constexpr const char* OFFLINE_ALERT = "offlineAlert";
    static constexpr const char* UPDATE_APP_ALERT = "updateAppAlert";
    static constexpr const char* SERVER_ERROR_ALERT = "serverErrorAlert";
    static constexpr const char* BONUS_PERIOD_ALERT = "bonusPeriodAlert";
    static constexpr const char* OLVARA_UPDATED_ALERT = "olvaraUpdatedAlert";

    explicit OpenAlertEvent(std::string type, const Value& data = {}) : DialogRequest(std::move(type)) { copyFrom(data); }

    const FieldTable& fields() const override;
};

} // namespace olvara
