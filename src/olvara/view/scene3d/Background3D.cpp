#include "olvara/view/scene3d/Background3D.h"

#include "controller/Context.h"
#include "core/Runtime.h"
#include "core/managers/AssetsManager.h"
#include "events/OlvaraEvent.h"
#include "olvara/SceneAssets.h"
#include "platform/scene3d/Shapes.h"

namespace olvara {

void Background3D::show(SceneNumber number) {
    constexpr int kDrawLayer = 10; // beneath food and fish
    remove();
    plane = make<Model>(olvara::plane(WIDTH, HEIGHT, Context::assetsManager().getTexture(SceneAssets::backgroundOf(number))));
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
