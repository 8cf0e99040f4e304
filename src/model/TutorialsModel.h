#pragma once

#include "core/ui/Panel.h"
#include "events/TutorialEvent.h"
#include "model/vos/TutorialVO.h"

#include <string>
#include <vector>

namespace olvara {

// The lessons. Views and the board tell of moments that may begin one; the first step that fits and hasn't been seen is shown,
// and the level waits meanwhile. Closing a step may begin the next.
class TutorialsModel : public Counted {
public:
    static constexpr const char* TUTORIAL_TRIGGER_GAME_STARTED = "gameStarted";
    static constexpr const char* TUTORIAL_TRIGGER_STABLE_BOARD = "stableBoard";
    static constexpr const char* TUTORIAL_TRIGGER_TASK_INITED = "taskInited";
    static constexpr const char* TUTORIAL_TRIGGER_ITEM_PLACED = "itemPlaced";
    static constexpr const char* TUTORIAL_TRIGGER_HOLES_PLACED = "holesPlaced";
    static constexpr const char* TUTORIAL_TRIGGER_DRAGON_FINISHED = "dragonFinished";
    static constexpr const char* TUTORIAL_TRIGGER_LEVEL_START_PANEL = "levelStartPanel";
    static constexpr const char* TUTORIAL_TRIGGER_RETURN_TO_MAP = "returnToMap";
    static constexpr const char* TUTORIAL_TRIGGER_STORE_PANEL = "storePanel";
    static constexpr const char* TUTORIAL_TRIGGER_MAX_ITEMS = "maxItems";
    static constexpr const char* TUTORIAL_TRIGGER_NEW_ITEMS = "newItems";
    static constexpr const char* TUTORIAL_TRIGGER_EGL_BUTTON_SHOW = "eglButtonShow";
    static constexpr const char* TUTORIAL_TRIGGER_TUTORIAL_CLOSED = "tutorialClosed";
    static constexpr const char* SIMPLE_CLICK_TUTORIAL = "simpleClick";
    static constexpr const char* FORCED_CLICK_TUTORIAL = "forcedClick";
    static constexpr double DARKNESS = 0.8; // of all that a step isn't about

    inline static bool TUTORIALS_ENABLED = false;
    inline static std::vector<int> TUTORIAL_LEVELS_RESTRICTED; // levels whose lessons end with the first star
    inline static std::vector<int> BOOSTER_TUTORIALS{13, 16, 23, 34, 46, 58}; // levels that still teach a booster

    void loadTutorials(const Value& rows);
    void showTutorialByName(std::string_view id); // seen or not
    void hideTutorial(TutorialEvent& request);
    bool awaits(const TutorialEvent& trigger) const; // it would begin a lesson that the player hasn't seen
    bool comesTooEarly(const TutorialEvent& trigger) const; // that lesson has to wait, say for hungry fish

    static bool isFirstPurchaseDue(); // the player has won a level and never had anything in the sea

    Ref<TutorialVO> currentTutorial; // the step shown now
    const Ref<Panel>& tutorialPanel() const { return panel; }
    bool isTutorialDisplayed(std::string_view id = {}) const;
    bool isMapScreenTutorial(const TutorialVO& step) const;
    bool isLocationPermitted(double x, double y) const; // may the player touch the stage there?
    bool isBoosterTutorial(int levelNo) const;

private:
    void onTrigger(TutorialEvent& event);
    void onResize();
    void onPanelSwept();
    Ref<TutorialVO> endStep();
    bool isAllowed(const TutorialVO& step) const;
    void show(const Ref<TutorialVO>& step);

    std::vector<Ref<TutorialVO>> tutorials;
    Ref<Panel> panel;
};

} // namespace olvara
