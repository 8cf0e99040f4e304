#pragma once

#include "events/SceneId.h"

#include <functional>
#include <string>

namespace olvara {

// The developers' switches, with which the game is easier to try out. All are off unless the master switch is on.
class Tests : public Counted {
public:
    inline static bool ENABLE_TESTS = false; // the master switch

    Tests();

    int jumpIntoLevel = 0; // the start screen goes into this level by itself
    bool jumpIntoOlvara = false;
    bool fbConnected = false; // the player counts as logged in to the social network
    bool infiniteLives = false;
    bool allowEveryLevel = false;
    bool allowEveryOlvara = false;
    bool allowEveryBooster = false;
    bool allowEveryHelper = false;
    bool allowEveryStoreItem = false;
    bool extraMoney = false;
    bool showItemNames = false;
    bool disableMusic = false;
    bool disableSounds = false;
    bool forceOffline = false;
    bool ignoreServerData = false; // never downloads game data
    int forceMovesNo = 0;          // every level starts with so many moves
    bool forceFirstRun = false;
    bool fillAllOlvaras = false;
    bool autoFinishLevels = false;
    bool skipGrandFinale = false;
    bool openChestsOnTouch = false;
    bool addMockGifts = false;
    bool forcePaymentSuccess = false;
    bool allowDailyBonus = false;
    bool tutorialsNumbers = false; // the board's frame shows the numbers of its cells
    bool blockTrash = false;
    bool loadImagesFromLocalhost = false;
    bool reduceOlvaraAssets = false;
    int facebookSaleMode = 0; // in place of the server's
    int testFishCount = 0, testDecorationsCount = 0, testPlantCount = 0; // added to the scene after the login

    // Gives the test items of a scene, {category, type, olvara, x, y, scale, flip}, to whoever keeps the player's items.
    void addTestOlvaraItems(SceneId olvara, const std::function<int(const std::string& category)>& numberInStore,
                            const std::function<void(const Value& item)>& addItem) const;
};

// With whom a simulated phone is logged in to the social network; a development build's own settings.
struct DebugData {
    inline static std::string FBID, TOKEN;
};

} // namespace olvara
