#include "model/LevelEnding.h"

#include "controller/Context.h"
#include "controller/SetupMap.h"
#include "core/Runtime.h"
#include "core/managers/LayersManager.h"
#include "core/managers/PopUpManager.h"
#include "core/managers/SoundsManager.h"
#include "core/utils/AlignUtil.h"
#include "core/utils/ClipUtils.h"
#include "events/GameEvent.h"
#include "model/GameModel.h"
#include "model/Neighbours.h"

#include <utility>

namespace olvara {

namespace {

constexpr double kLongestFilmOnPhones = 3700, kLongestFilmOnTheWeb = 3000; // milliseconds

} // namespace

void LevelEnding::show(const std::string& ending, std::vector<Ref<Event>> newsOfEnd) {
    finish(); // a film that still runs ends now, with all its news
    news = std::move(newsOfEnd);
    if (ending == GameModel::END_EXIT) {
        finish();
        return;
    }

    latestEnd = Runtime::application().timers().after(Context::isMobile() ? kLongestFilmOnPhones : kLongestFilmOnTheWeb, this,
                                                      [this] { finish(); });
    if (SetupMap::IS_DYNAMIC_FPS)
        Runtime::application().setFrameRate(SetupMap::FPS / 2);
    const bool won = ending == GameModel::END_SUCCESS;
    if (!won) {
        send<GameEvent>(GameEvent::TASKS_BACKGROUND_START);
        neighbours.playLevelEndAnimation(ending);
    }
    if (const Ref<Clip> film = won ? ClipUtils::createClipAnimation("levelCompleteAnim", WIN_BUNDLE)
                                   : ClipUtils::createClipAnimation("levelFailAnim", FAIL_BUNDLE))
        play(film);
    Context::soundsManager().playSound(won ? "levelComplete" : "levelFailed");
}

void LevelEnding::play(const Ref<Clip>& film) {
    clip = film;
    clip->setLoop(false);
    clip->listen("sequenceEnd", this, &LevelEnding::finish);
    Context::popUpManager().addBackgroundScreen();
    Context::layersManager().addChild(clip, LayersManager::PANELS_LAYER);
    if (Context::isMobile())
        AlignUtil::centerMiddle(Context::gameModel().boardSpace, clip);
}

void LevelEnding::finish() {
    Runtime::application().timers().cancel(std::exchange(latestEnd, 0));
    if (const Ref<Clip> film = std::exchange(clip, nullptr)) {
        Context::popUpManager().removeBackgroundScreen();
        film->removeFromParent(true);
    }
    for (const Ref<Event>& event : std::exchange(news, {}))
        Context::dispatcher().dispatch(event);
}

} // namespace olvara
