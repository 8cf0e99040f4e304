#pragma once

#include "controller/Context.h"
#include "controller/GameApp.h"

namespace olvara {

// An empty screen that is ready at once.
class QuietScreen : public Screen {
public:
    void show(const Value&) override { Context::root().hideLoading(); }

    // In place of all of the game's.
    static void enterAll() {
        for (const char* name : {GameApp::START_SCREEN, GameApp::MAP_SCREEN, GameApp::OLVARA_SCREEN, GameApp::GAME_SCREEN,
                                 GameApp::STORY_SCREEN, GameApp::VISIT_SCREEN})
            GameApp::addScreen({name, []() -> Ref<Screen> { return make<QuietScreen>(); }});
    }
};

} // namespace olvara
