#pragma once

#include "controller/StartView.h"
#include "core/ui/ClipLoadingIndicator.h"
#include "core/ui/Screen.h"

#include <functional>
#include <string>
#include <vector>

namespace olvara {

// The root of the upper 2D layer, above everything that the player touches, and the bus on which the whole game tells its news.
// Coming onto the stage it makes the services, and with them the start begins. It owns the screens and the loading curtain.
class GameApp : public Container {
public:
    static constexpr const char* START_SCREEN = "startScreen";
    static constexpr const char* MAP_SCREEN = "mapScreen";
    static constexpr const char* OLVARA_SCREEN = "olvaraScreen";
    static constexpr const char* GAME_SCREEN = "gameScreen";
    static constexpr const char* STORY_SCREEN = "storyScreen";
    static constexpr const char* VISIT_SCREEN = "visitScreen";
    static constexpr const char* PROMO_SCREEN = "promoScreen";

    GameApp();

    // The screens come from the table of views; one replaces an older one of its name.
    struct ScreenMaker {
        const char* name;
        Ref<Screen> (*make)();
        bool onlyOnPhones = false;
    };
    static void addScreen(const ScreenMaker& screen);
    void createScreens();
    StartView* startScreen() const { return start; } // nullptr before that, and for a plain one

    // The screens know the underwater scene, so they wait for it. Runs the call at once if it is there.
    void whenSceneIsThere(std::function<void()> call);
    void setSceneIsThere();

    // The loading curtain. The callback runs once it covers everything.
    void showLoading(std::function<void()> callback = {});
    void hideLoading(bool forceCallback = false);
    void delayedHideLoading(double delay); // milliseconds
    void clearHideLoading();
    void loadLoadingIndicator();
    bool loadingIndicatorLoaded() const { return curtain && curtain->loaded(); }
    bool isLoading = false;

    void showStats(); // or hides them: frames and draw calls

    void dispose() override;

private:
    void onStage();
    ClipLoadingIndicator& loadingIndicator();

    Ref<ClipLoadingIndicator> curtain;
    Timers::Id delayedHide = 0;
    std::vector<Ref<Screen>> screens;
    StartView* start = nullptr;
    std::vector<std::function<void()>> waitingForScene;
    bool sceneIsThere = false;
    Ref<TextField> stats;
    Ref<Timer> statsTimer;
};

} // namespace olvara
