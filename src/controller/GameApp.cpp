#include "controller/GameApp.h"

#include "controller/Analytics.h"
#include "controller/Context.h"
#include "controller/SetupMap.h"
#include "core/Runtime.h"
#include "core/managers/ScreensManager.h"
#include "core/utils/AlignUtil.h"
#include "core/utils/DisplayUtil.h"
#include "platform/application/NativeStage.h"

#include <string_view>
#include <utility>

namespace olvara {

namespace {

constexpr double kStatsPeriod = 1000; // milliseconds

std::vector<GameApp::ScreenMaker>& screenMakers() {
    static std::vector<GameApp::ScreenMaker> all;
    return all;
}

Timers& timers() { return Runtime::application().timers(); }

} // namespace

GameApp::GameApp() { listen("addedToStage", this, &GameApp::onStage); }

void GameApp::onStage() {
    if (Context::hasInstance())
        return;
    Context::create(this);
    if (SetupMap::SHOW_FPS)
        showStats();
    if (!Context::isMobile())
        Runtime::application().nativeStage().listen("shortcut", this, [this](Event& event) {
            if (dynamic_cast<NativeEvent&>(event).key == 'S')
                showStats();
        });
}

void GameApp::addScreen(const ScreenMaker& screen) {
    std::erase_if(screenMakers(), [&](const ScreenMaker& older) { return std::string_view(older.name) == screen.name; });
    screenMakers().push_back(screen);
}

void GameApp::createScreens() {
    for (const auto& [name, make, onlyOnPhones] : screenMakers()) {
        if (onlyOnPhones && !Context::isMobile())
            continue;
        const Ref<Screen> screen = make();
        screen->name = name;
        Context::screensManager().registerScreen(name, screen);
        screens.push_back(screen);
        if (std::string_view(name) == START_SCREEN)
            start = dynamic_cast<StartView*>(screen.get());
    }
}

void GameApp::whenSceneIsThere(std::function<void()> call) {
    if (sceneIsThere)
        call();
    else
        waitingForScene.push_back(std::move(call));
}

void GameApp::setSceneIsThere() {
    sceneIsThere = true;
    for (const auto& call : std::exchange(waitingForScene, {}))
        call();
}

ClipLoadingIndicator& GameApp::loadingIndicator() {
    if (!curtain) {
        curtain = make<ClipLoadingIndicator>(&Context::layersManager(), *this);
        curtain->onFunnelStep = [](const char* step) { Context::analytics().funnel(step); };
    }
    return *curtain;
}

void GameApp::loadLoadingIndicator() { loadingIndicator().load(); }

void GameApp::showLoading(std::function<void()> callback) {
    isLoading = true;
    loadingIndicator().show(std::move(callback));
}

void GameApp::hideLoading(bool forceCallback) {
    isLoading = false;
    if (curtain)
        curtain->hide(forceCallback);
}

void GameApp::delayedHideLoading(double delay) {
    clearHideLoading();
    delayedHide = timers().after(delay, this, [this] { hideLoading(); });
}

void GameApp::clearHideLoading() { timers().cancel(std::exchange(delayedHide, 0)); }

void GameApp::showStats() {
    if (stats) {
        statsTimer->stop();
        stats->removeFromParent(true);
        stats = nullptr;
        return;
    }
    stats = DisplayUtil::createTextField("Game Bold", 20, 0xFFFFFF, 300, 30);
    stats->setPosition(AlignUtil::screenCenter().x - 150, 0);
    addChild(stats);
    statsTimer = timers().every(kStatsPeriod, [text = stats, before = std::int64_t{0}]() mutable {
        const Application::Figures now = Runtime::application().figures();
        text->setText(std::to_string(now.frames - std::exchange(before, now.frames)) + " frames, " + std::to_string(now.drawCalls) +
                      " draws");
    });
}

void GameApp::dispose() {
    if (disposed())
        return;
    clearHideLoading();
    for (const auto& screen : std::exchange(screens, {}))
        screen->dispose();
    start = nullptr;
    curtain = nullptr;
    Container::dispose();
}

} // namespace olvara
