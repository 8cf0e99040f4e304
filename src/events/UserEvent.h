#pragma once

#include "core/events/GenericEvent.h"

namespace olvara {

// News of the player: the record, the login, the language, friends.
class UserEvent : public GenericEvent {
public:
    static constexpr const char* USER_DATA_CHANGE = "userData";
    static constexpr const char* USER_LOADED = "userLoaded"; // the start-up has everything that it needs to play
    static constexpr const char* USER_LOGIN = "userLogin";
    static constexpr const char* USER_LOGIN_FAILED = "userLoginFailed";
    static constexpr const char* USER_LOGOUT = "userLogout";
    static constexpr const char* RECORD_FOLLOWS = "recordFollows"; // in place of the present one: what is on its way arrives now
    static constexpr const char* USER_LOCK_REMOVED = "userLockRemoved";
    static constexpr const char* LOCALE_CHANGE = "localeChange";
    static constexpr const char* FRIENDS_CHANGE = "friendsChange";
    static constexpr const char* FRIENDS_LIVES_SENT = "friendsLivesSent";
    static constexpr const char* ACTIVE_TIME_TICK = "activeTimeTick";
    static constexpr const char* ACTIVE_TIME_AWARD = "activeTimeAward";
    static constexpr const char* RESET_XP = "resetXp";
    static constexpr const char* APP_REACTIVATE_TIME = "appReactivateTime";

    explicit UserEvent(std::string type, const Value& data = {}) : GenericEvent(std::move(type)) { copyFrom(data); }

    Value user;   // the UserVO
    int time = 0; // milliseconds that the application spent in the background

    const FieldTable& fields() const override;
};

} // namespace olvara
