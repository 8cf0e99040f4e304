#include "olvara/controller/SkitsController.h"

#include "controller/Context.h"
#include "controller/GameApp.h"
#include "core/Runtime.h"
#include "core/events/ScreenEvent.h"
#include "core/managers/LangManager.h"
#include "core/managers/PopUpManager.h"
#include "core/managers/ScreensManager.h"
#include "core/utils/ArrayUtil.h"
#include "events/UserEvent.h"
#include "model/UserModel.h"

namespace olvara {

namespace {

constexpr double kTick = 500;                          // milliseconds
constexpr double kBetweenLines = 5.5, kQuietTime = 10; // seconds
constexpr double kComplainChance = 0.5;

} // namespace

SkitsController::SkitsController(const Ref<FishController>& fish)
    : fish(fish), timer(make<Timer>(Runtime::application().timers(), kTick, 0, [this] { onTick(); })) {
    readBook();
    EventDispatcher& bus = Context::dispatcher();
    bus.listen(SkitEvent::SHOW_SKIT, this, &SkitsController::onShowSkit);
    bus.listen("onPanelCreate", this, [this](Event&) { timer->stop(); });
    bus.listen("onPanelClose", this, &SkitsController::onPanelClose);
    bus.listen(ScreenEvent::CHANGE_SCREEN, this, &SkitsController::onChangeScreen);
    bus.listen(UserEvent::LOCALE_CHANGE, this, &SkitsController::readBook); // languages may tell different ones
}

void SkitsController::readBook() {
    book = std::make_unique<SkitBook>([](const std::string& key) { return Context::langManager().getSkit(key) != key; });
}

void SkitsController::start() { timer->start(); }

bool SkitsController::isLookedAt() const {
    return !enteringGame && Context::screensManager().currentScreenName() == GameApp::OLVARA_SCREEN &&
           Context::popUpManager().panelsNo() == 0;
}

void SkitsController::onShowSkit(SkitEvent& event) {
    Random& chance = Runtime::application().lookRandom();
    const Ref<Fish> one = ArrayUtil::getRandomElement(fish->fish(), chance);
    if (!one)
        return;
    const bool complains = event.skit == SkitEvent::GENERAL && one->shouldFeed() && chance.next() < kComplainChance;
    const std::string kind = complains ? SkitEvent::HUNGRY : event.skit;
    for (const std::string& key : book->choose(kind, Context::userModel().maxCompletedLevel(), Context::config(), chance))
        queue.push_back({key, one});
}

void SkitsController::onTick() {
    if (!isLookedAt())
        return;
    const double quiet = ++ticks * kTick / 1000;
    if (!queue.empty() && quiet > kBetweenLines)
        speak();
    if (quiet > kQuietTime) {
        ticks = 0;
        send<SkitEvent>(SkitEvent::SHOW_SKIT, {{"skit", SkitEvent::GENERAL}});
    }
}

void SkitsController::speak() {
    const Line line = queue.front();
    queue.pop_front();
    ticks = 0;
    speaker = line.fish;
    speaker->showLine(Context::langManager().getSkit(line.key));
}

void SkitsController::onPanelClose() {
    if (isLookedAt())
        timer->start();
}

void SkitsController::onChangeScreen(ScreenEvent& event) {
    enteringGame = event.screenName == GameApp::GAME_SCREEN;
    if (isLookedAt())
        return;
    if (speaker)
        speaker->clearLine();
    speaker = nullptr;
    queue.clear();
    timer->stop();
}

} // namespace olvara
