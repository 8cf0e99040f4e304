#include "olvara/view/scene3d/Background3D.h"

#include "controller/Context.h"
#include "controller/SetupMap.h"
#include "controller/Tests.h"
#include "core/Runtime.h"
#include "core/managers/AssetLoader.h"
#include "core/managers/AssetsManager.h"
#include "events/OlvaraEvent.h"
#include "olvara/SceneAssets.h"
#include "platform/scene3d/Scene3D.h"
#include "platform/scene3d/Shapes.h"

namespace olvara {

void Background3D::show(SceneNumber number) {
    AssetsManager& assets = Context::assetsManager();
    if (!Context::tests().reduceOlvaraAssets) {
        lay(assets.getTexture(SceneAssets::backgroundOf(number)));
        return;
    }
    const std::string small = Context::setupMap().graphicsRoot() + "olvara/chest1.png";
    assets.loadPhoto(AssetsManager::completePath(small, AssetsManager::BASE_PATH), {}, [self = Weak(this)](const Ref<Texture>& picture) {
        if (const auto ground = self.lock())
            ground->lay(picture);
    });
}

void Background3D::lay(const Ref<Texture>& picture) {
    constexpr int kDrawLayer = 10; // beneath food and fish
    remove();
    plane = make<Model>(olvara::plane(WIDTH, HEIGHT, picture));
    plane->name = "olvaraPlane";
    plane->drawLayer = kDrawLayer;
    plane->angleY = 180;
    Runtime::application().scene3D().add(plane);
    send<OlvaraEvent>(OlvaraEvent::BACKGROUND_LOAD_COMPLETE);
    dispatch("complete");
}

void Background3D::remove() {
    if (plane && Runtime::exists())
        Runtime::application().scene3D().remove(plane.get());
}

} // namespace olvara
