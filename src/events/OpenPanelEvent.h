#pragma once

#include "events/DialogRequest.h"

#include <optional>

namespace olvara {

// Asks for a panel. The type is its name.
class OpenPanelEvent : public DialogRequest {
public:
    static constexpr const char* ADD_CURRENCY_PANEL = "addCurrencyPanel";
    static constexpr const char* ADD_LIVES_PANEL = "addLivesPanel";
    static constexpr const char* DAILY_BONUS_PANEL = "dailyBonusPanel";
    static constexpr const char* CROSS_PROMOTION_PANEL = "crossPromotionPanel";
    static constexpr const char* DEALS_PANEL = "dealsPanel";
    static constexpr const char* GIFTS_PANEL = "giftsPanel";
    static constexpr const char* LIKE_PANEL = "likePanel";
    static constexpr const char* SHARE_PANEL = "sharePanel";
    static constexpr const char* RATE_PANEL = "ratePanel";
    static constexpr const char* PERMANENT_HELPER_PANEL = "permanentHelperPanel";
    static constexpr const char* PASSED_FRIEND_PANEL = "passedFriendPanel";
    static constexpr const char* INVITE_FRIENDS_PANEL = "inviteFriendsPanel";
    static constexpr const char* SEND_LIVES_PANEL = "sendLivesPanel";
    static constexpr const char* LEVEL_START_PANEL = "levelStartPanel";
    static constexpr const char* LEVEL_END_PANEL = "levelEndPanel";
    static constexpr const char* LOCALES_PANEL = "localesPanel";
    static constexpr const char* UNLOCK_PANEL = "unlockPanel";
    static constexpr const char* PROFILE_PANEL = "profilePanel";
    static constexpr const char* TUTORIAL_PANEL = "tutorialPanel";
    static constexpr const char* VIDEO_AD_PANEL = "videoAdPanel";
    static constexpr const char* CONNECTING_PANEL = "connectingPanel";
    static constexpr const char* CONFIRM_BUY_PANEL = "confirmBuyPanel";
    static constexpr const char* WELCOME_PANEL = "welcomePanel";
    static constexpr const char* PURCHASE_PANEL = "purchasePanel";
    static constexpr const char* PERMISSIONS_PANEL = "permissionsPanel";
    static constexpr const char* STORE_PANEL = "storePanel";
    static constexpr const char* STORE_PURCHASE_PANEL = "storePurchasePanel";
    static constexpr const char* SELL_PANEL = "sellPanel";
    static constexpr const char* LEVELS_PANEL = "levelsPanel";
    static constexpr const char* OLVARAS_PANEL = "olvaraPanel";
    static constexpr const char* EDITOR_PANEL = "editorPanel";
    static constexpr const char* UNLOCK_OLVARA_PANEL = "unlockOlvaraPanel";
    static constexpr const char* SPECIAL_CREATURES_PANEL = "specialCreaturesPanel";
    static constexpr const char* SPECIAL_CREATURE_UNLOCK_PANEL = "specialCreatureUnlockPanel";
    static constexpr const char* MAX_LEVEL_REACHED_PANEL = "maxLevelReachedPanel";
    static constexpr const char* TOURNAMENT_START_PANEL = "tournamentStartPanel";
    static constexpr const char* TOURNAMENT_END_PANEL = "tournamentEndPanel";
    static constexpr const char* TOURNAMENT_END_LEVEL_PANEL = "tournamentEndLevelPanel";
    static constexpr const char* PICTURE_PANEL = "picturePanel";
    static constexpr const char* SPECIAL_SALE_PANEL = "specialSalePanel";
    static constexpr const char* SELL_FISH_PANEL = "sellFishPanel";
    static constexpr const char* VISIT_FRIEND_PANEL = "visitFriendPanel";
    static constexpr const char* FACEBOOK_PANEL = "facebookPanel";
    static constexpr const char* UNLOCK_FEEDING_PANEL = "unlockFeedingPanel";
    static constexpr const char* PROGRESSIVE_SALE_PANEL = "progressiveSalePanel";
    static constexpr const char* REWARD_PANEL_EGL = "rewardPanelEgl";
    static constexpr const char* LEVEL_START_PANEL_EGL = "levelStartPanelEgl";
    static constexpr const char* LEVEL_END_PANEL_EGL = "levelEndPanelEgl";

    explicit OpenPanelEvent(std::string type, const Value& data = {}) : DialogRequest(std::move(type)) { copyFrom(data); }

    std::optional<Point> pos;

    const FieldTable& fields() const override;
};

} // namespace olvara
