#include "view/game/LevelFilms.h"

#include "controller/Context.h"
#include "controller/Handheld.h"
#include "core/Runtime.h"
#include "core/events/ScreenEvent.h"
#include "core/managers/LayersManager.h"
#include "core/managers/PopUpManager.h"
#include "core/ui/ClipLoadingIndicator.h"
#include "core/utils/AlignUtil.h"
#include "core/utils/ClipUtils.h"
#include "events/GameEvent.h"
#include "model/GameModel.h"
#include "view/game/BoardPictures.h"

namespace olvara {

namespace {

// Over everything, until it ends. Nothing where it isn't loaded.
Ref<Clip> playOnce(const char* name) {
    const Ref<Clip> film = ClipUtils::createClipAnimation(name, LevelFilms::FAIL_BUNDLE);
    if (!film)
        return nullptr;
    film->setTouchable(false);
    Context::layersManager().addChild(film, LayersManager::PANELS_LAYER);
    BoardPictures::play(film, "play", [film = film.get()] { film->removeFromParent(true); });
    return film;
}

// Also after the phone was turned.
void keepAt(Clip& film, const std::function<void()>& place) {
    place();
    Context::dispatcher().listen(ScreenEvent::RESIZE, &film, [place](Event&) { place(); });
}

} // namespace

void LevelFilms::loadWinAnimations() {
    ClipUtils::loadAssets(WIN_BUNDLE, [] { send<GameEvent>(GameEvent::WIN_EFFECTS_READY); });
}

void LevelFilms::loadEndingAnimations() {
    ClipUtils::loadAssets(FAIL_BUNDLE, [] { send<GameEvent>(GameEvent::ENDING_EFFECTS_READY); });
}

bool LevelFilms::winAnimationsReady() { return ClipUtils::getBundle(WIN_BUNDLE).get() != nullptr; }
bool LevelFilms::animationsReady() { return ClipUtils::getBundle(FAIL_BUNDLE).get() != nullptr; }

void LevelFilms::playFinale() {
    if (const Ref<Clip> veil = playOnce("grandFinaleDisabler"))
        keepAt(*veil, [veil = veil.get()] { veil->setPosition(0, AlignUtil::STAGE_HEIGHT / 2.0); });
    if (const Ref<Clip> film = playOnce("grandFinaleAnim")) {
        film->centrePivot();
        keepAt(*film, [film = film.get()] { film->setPosition(Context::gameModel().boardSpace.centre()); });
    }
}

Hold LevelFilms::play(bool won, const std::function<void()>& whenOver) {
    const Ref<Clip> film = won ? ClipUtils::createClipAnimation("levelCompleteAnim", WIN_BUNDLE)
                               : ClipUtils::createClipAnimation("levelFailAnim", FAIL_BUNDLE);
    if (!film)
        return {};
    film->setLoop(false);
    film->listen("sequenceEnd", [whenOver](Event&) { whenOver(); });
    Context::popUpManager().addBackgroundScreen();
    Context::layersManager().addChild(film, LayersManager::PANELS_LAYER);
    if (isHandheld())
        keepAt(*film, [film = film.get()] { AlignUtil::centerMiddle(Context::gameModel().boardSpace, Ref<DisplayObject>(film)); });
    return Hold([film] {
        film->removeFromParent(true);
        // The curtain closes before the dim level; a bright one would flash up.
        PopUpManager& popUps = Context::popUpManager();
        Runtime::application().timers().after(ClipLoadingIndicator::CLOSE_TIME, &popUps, [&popUps] { popUps.removeBackgroundScreen(); });
    });
}

} // namespace olvara
