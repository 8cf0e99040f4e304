#pragma once

#include "core/ui/Button.h"
#include "olvara/view/flat/hub/Feeder.h"
#include "olvara/view/flat/hub/OlvaraAuxUI.h"
#include "olvara/view/flat/hub/OlvaraTitleBar.h"
#include "olvara/view/flat/hub/XpBar.h"
#include "view/bars/CashBar.h"
#include "view/bars/CoinsBar.h"
#include "view/bars/EglButtonBar.h"
#include "view/bars/LivesBar.h"
#include "view/bars/SettingsBar.h"

#include <functional>
#include <string>
#include <vector>

namespace olvara {

// The hub's buttons and bars: what there is, where it stands on this stage, when it can be used and what it shows. What a tap leads to is
// the hub's matter.
class HubControls {
public:
    struct Taps {
        std::function<void()> store, levels, play, scenes, sell, visit;
    };
    HubControls(Container& hub, const Taps& taps);

    void layOut();                       // for the present shape of the stage
    void setEnabled(bool enabled);       // dirt in the scene comes first
    void setVisitingMode(bool visiting); // over a friend's scene only the way home is left

    void renewSettings(); // they depend on who is logged in
    void showNextLevel();
    void showShopNews();    // how many shelves have something new
    void showExtraRounds(); // those after the last level; new levels may have come meanwhile
    void updateSideButtons();
    void removeArrow(); // that leads a new player to the next level
    void pulse();       // a reward has flown to the buttons of the levels

    Ref<DisplayObject> rewardTarget(const std::string& reward) const; // where it flies to

    Ref<CoinsBar> coinsBar;
    Ref<CashBar> cashBar;
    Ref<LivesBar> livesBar;
    Ref<XpBar> xpBar;
    Ref<Button> playButton, sellButton;
    const Ref<Container> fishWords = make<Container>(); // over the buttons; the open settings dim them, too

private:
    // What dirt disables and a visit hides.
    struct Control {
        Ref<DisplayObject> view;
        std::function<void(bool enabled)> setEnabled;
    };

    void createBars();
    void createButtons(const Taps& taps);
    void createVisitingControls();
    template <class View> Ref<View> addControl(const char* part, const Ref<View>& view);
    Ref<Button> addButton(const char* part, std::function<void()> onTap);
    void assignTooltips() const;
    void showArrow();

    Container& hub;
    std::vector<Control> controls;
    const Ref<OlvaraAuxUI> auxUI = make<OlvaraAuxUI>();
    Ref<Button> storeButton, levelsButton, olvarasButton, visitButton, backButton;
    Ref<Feeder> feeder;
    Ref<EglButtonBar> eglButton;
    Ref<SettingsBar> settingsBar;
    Ref<OlvaraTitleBar> titleBar;
    Ref<DisplayObject> storeNotification;
    Ref<Image> playArrow;
    bool visitingMode = false;
};

} // namespace olvara
