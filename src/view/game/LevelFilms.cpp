#include "view/game/LevelFilms.h"

#include "controller/Context.h"
#include "controller/SetupMap.h"
#include "core/Runtime.h"
#include "core/managers/LayersManager.h"
#include "core/managers/PopUpManager.h"
#include "core/utils/AlignUtil.h"
#include "core/utils/ClipUtils.h"
#include "events/GameEvent.h"
#include "model/GameModel.h"

namespace olvara {

void LevelFilms::loadWinAnimations() {
    ClipUtils::loadAssets(WIN_BUNDLE, [] { send<GameEvent>(GameEvent::WIN_EFFECTS_READY); });
}

void LevelFilms::loadEndingAnimations() {
    ClipUtils::loadAssets(FAIL_BUNDLE, [] { send<GameEvent>(GameEvent::ENDING_EFFECTS_READY); });
}

bool LevelFilms::winAnimationsReady() { return ClipUtils::getBundle(WIN_BUNDLE).get() != nullptr; }
bool LevelFilms::animationsReady() { return ClipUtils::getBundle(FAIL_BUNDLE).get() != nullptr; }

Hold LevelFilms::play(bool won, const std::function<void()>& whenOver) {
    if (SetupMap::IS_DYNAMIC_FPS)
        Runtime::application().setFrameRate(SetupMap::FPS / 2);
    const Ref<Clip> film = won ? ClipUtils::createClipAnimation("levelCompleteAnim", WIN_BUNDLE)
                               : ClipUtils::createClipAnimation("levelFailAnim", FAIL_BUNDLE);
    if (!film)
        return {};
    film->setLoop(false);
    film->listen("sequenceEnd", [whenOver](Event&) { whenOver(); });
    Context::popUpManager().addBackgroundScreen();
    Context::layersManager().addChild(film, LayersManager::PANELS_LAYER);
    if (Context::isMobile())
        AlignUtil::centerMiddle(Context::gameModel().boardSpace, film);
    return Hold([film] {
        Context::popUpManager().removeBackgroundScreen();
        film->removeFromParent(true);
    });
}

} // namespace olvara
