#pragma once

#include "core/ui/Button.h"
#include "core/ui/Screen.h"
#include "olvara/view/flat/HubPictures.h"
#include "olvara/view/flat/PendingEvents.h"
#include "view/bars/CashBar.h"
#include "view/bars/CoinsBar.h"
#include "view/bars/LivesBar.h"

#include <functional>
#include <vector>

namespace olvara {

// The hub: the game's home screen over the player's underwater scene. Every level is started from here and ends here. It has the buttons
// of the scene, the shop and the levels, and the bars with what the player owns.
//
// initObj: {pendingEvents: what a level has left to show, visitingMode: the scene is a friend's}
class OlvaraScreen : public Screen {
public:
    OlvaraScreen();
    ~OlvaraScreen() override;

    static OlvaraScreen* instance() { return hub; } // there is one, from the start on

    void show(const Value& newInitObj = {}) override;

    // Rewards fly to these; none before the first show.
    Ref<CoinsBar> coinsBar;
    Ref<CashBar> cashBar;
    Ref<LivesBar> livesBar;
    Ref<Button> playButton;

private:
    // What dirt in the scene disables and a visit hides.
    struct Control {
        Ref<DisplayObject> view;
        std::function<void(bool enabled)> setEnabled;
    };

    bool waitsForPictures();
    void createChildren();
    void showScene();
    void createBars();
    void createButtons();
    Ref<Button> addButton(const char* part, void (OlvaraScreen::*onTap)());
    void listenToGame();
    template <class View> void addControl(const Ref<View>& view);
    void assignTooltips();

    void layOut();
    void updateArrow();

    void onPlay();
    void onLevels();
    void onStore();
    void onScenes();
    void onSell();
    void onVisit();

    inline static OlvaraScreen* hub = nullptr;

    const Ref<HubPictures> pictures = make<HubPictures>();
    const Ref<PendingEvents> pendingEvents = make<PendingEvents>();
    std::vector<Control> controls;
    Ref<Button> storeButton, levelsButton, olvarasButton, sellButton, visitButton;
    Ref<Image> playArrow;
    bool hasToldOfUpdates = false;
};

} // namespace olvara
