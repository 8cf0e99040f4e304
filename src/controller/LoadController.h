#pragma once

#include "platform/event/EventDispatcher.h"
#include "platform/time/Timers.h"

#include <functional>
#include <string>

namespace olvara {

// The way from the first frame to a player who can play: pictures of the start screen, then all others, game data, the player's
// record, and on to the hub, to level 1 or to the choice of a login. It runs once, and again from the pictures on after each
// login. This is the way of the web edition; phones begin differently, see MobileLoadController. It lives for the whole run.
//
// Models listen here for what concerns them at the start.
class LoadController : public EventDispatcher {
public:
    static constexpr const char* INIT_ANSWERED = "initAnswered"; // the server's first answer is in force
    static constexpr const char* PLAYER_READY = "playerReady";   // the models hold the server's data

    // How eagerly pictures are loaded.
    static constexpr const char* ONE_TIME_LOADING = "oneTimeLoading";
    static constexpr const char* LAZY_LOADING = "lazyLoading";
    static constexpr const char* LOAD_AND_UNLOAD = "loadAndUnload";
    inline static std::string LOADING_POLICY = ONE_TIME_LOADING;

    inline static std::string CROSS_PROMOTION_ENDPOINT; // tells of other games; empty: nobody does

    virtual void initLoadingChain();

    bool FBDataLoaded() const { return socialDataIsThere; } // friends to invite, gifts that wait
    bool gameDataLoaded() const { return gameDataIsThere; }
    void clearFBData() { socialDataIsThere = false; }
    void loadFBData();

    void pingOnlineUser(bool initialLogin = false); // tells the statistics that somebody plays; the first time again and again
    void loadAssetsInBackground();                  // a new player is in level 1 meanwhile
    void checkForBackgroundsLoading();
    void loadGameBackgrounds(std::function<void()> completeCallback = {});
    void loadCrossPromotion();

protected:
    void loadStartAssets();
    virtual void onAssetsLoadingComplete(); // the start screen comes
    void loadAllAssets();
    virtual void loadGameData();
    void onGameData(const Value& data);
    virtual void initUser();
    void loadUserData();
    virtual void onUserData(const Value& result);
    virtual void onUserDataDisk(); // the server doesn't tell
    void giveControls();

    static void initNotifications();
    static void showServerError(const char* type, const char* error, std::function<void()> callback = {});

    bool gameDataIsThere = false;

private:
    void onStartAssets();
    void onLoadingProgress(double ratio);
    static void countNewPlayer();

    bool socialDataIsThere = false;
    bool hasLivesPromotion = false;
    bool commonAtlasesQueued = false;
    bool halfIsTold = false;
    Ref<Timer> onlinePing;
};

} // namespace olvara
