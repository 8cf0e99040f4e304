#pragma once

#include "core/events/GenericEvent.h"

#include <optional>

namespace olvara {

// Asks for an alert. The type is its name.
class OpenAlertEvent : public GenericEvent {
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

    static constexpr const char* ALL[] = {
        IDFA_CONSENT_ALERT, AWARD_COIN_ALERT, EXIT_GAME_ALERT, LEVEL_GOAL_ALERT, NO_CURRENCY_ALERT, OUT_OF_CASH_ALERT,
        NO_LIVES_ALERT, NO_POSSIBLE_MOVES_ALERT, MOVES_BLOW_ALERT, OUT_OF_MOVES_ALERT, PAUSED_GAME_ALERT, OFFLINE_ALERT,
        UPDATE_APP_ALERT, SERVER_ERROR_ALERT, BONUS_PERIOD_ALERT, OLVARA_UPDATED_ALERT};

    explicit OpenAlertEvent(std::string type, const Value& data = {}) : GenericEvent(std::move(type)) { copyFrom(data); }

    Value initObj;
    std::optional<Point> offset; // from the middle of the stage
    bool centerOnScreen = true;

    const FieldTable& fields() const override;
};

} // namespace olvara
