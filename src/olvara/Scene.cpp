#include "olvara/Scene.h"

#include "controller/AboveController.h"
#include "controller/Context.h"
#include "core/Tunables.h"
#include "events/OlvaraInputEvent.h"
#include "model/Neighbours.h"
#include "olvara/Olvara.h"

namespace olvara {

void registerScene() {
    aboveController.makeSceneRoot = [](Scene3D& scene) -> Ref<SceneRoot> { return make<Olvara>(scene); };
    neighbours.setSceneState = [](const std::string& state) { send<OlvaraInputEvent>(OlvaraInputEvent::CHANGE_STATE, {{"state", state}}); };
    neighbours.sceneBackground = []() -> const DisplayObject* {
        const Olvara* const scene = Context::olvara();
        return scene ? scene->backgroundHolder.get() : nullptr;
    };
    neighbours.sceneIsDirty = [] { return Context::olvara() && Context::olvara()->hasDirt; };
    Tunables::add("CameraController.ENABLE_PANNING", CameraController::ENABLE_PANNING);
    Tunables::add("CameraController.lockEdgeScrolling", CameraController::lockEdgeScrolling);
    Tunables::add("Fish.COLOR_MATERIAL", Fish::COLOR_MATERIAL);
    Tunables::add("Fish.TWO_SIDED", Fish::TWO_SIDED);
    Tunables::add("Fish.SIDE_TO_SIDE", Fish::SIDE_TO_SIDE);
    Tunables::add("Fish.RUN_AWAY", Fish::RUN_AWAY);
}

} // namespace olvara
