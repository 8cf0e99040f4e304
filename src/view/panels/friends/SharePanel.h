#pragma once

#include "view/panels/AfterLevelPanel.h"

namespace olvara {

// Celebrates something new and posts it on the player's page at the social network.
//
// initObj: {title, subtitle, subtitleParam, footer, footerParam, picture, shareType, and by that helperId, level or zone}
class SharePanel : public AfterLevelPanel {
public:
    static constexpr const char* SHARE_BOOSTER_UNLOCKED = "shareBoosterUnlocked";
    static constexpr const char* SHARE_BOSS_BEATEN = "shareBossBeaten";
    static constexpr const char* SHARE_ZONE_UNLOCKED = "shareZoneUnlocked";

protected:
    void createChildren() override;

private:
    bool isOf(std::string_view type) const { return initObj["shareType"].textView() == type; }
    void post() const;
};

} // namespace olvara
