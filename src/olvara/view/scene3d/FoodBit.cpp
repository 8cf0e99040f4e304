#include "olvara/view/scene3d/FoodBit.h"

#include "controller/Context.h"
#include "controller/SetupMap.h"
#include "core/Runtime.h"
#include "core/managers/AssetLoader.h"
#include "core/managers/AssetsManager.h"
#include "platform/scene3d/Scene3D.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr double kHeight = 200, kRadius = 6;
constexpr int kSegments = 12, kDrawLayer = 29; // behind all fish
constexpr std::uint32_t kColour = 0xC8702E;    // until its picture is there
constexpr double kLife = 2.5, kDissolving = 0.3; // seconds

// All pellets look alike. Their picture comes while the first ones sink.
Ref<ModelShape> pelletShape() {
    static Weak<Surface> surface;
    static Ref<ModelShape> shape;
    Application& application = Runtime::application();
    if (shape && surface.get() == &application.surface())
        return shape;
    surface = &application.surface();
    shape = ModelShape::sphere(kRadius, kSegments, kColour);
    AssetsManager& assets = Context::assetsManager();
    const std::string address = AssetsManager::completePath(SetupMap::graphicsRoot() + "olvara/foodBit.png", AssetsManager::BASE_PATH);
    assets.loadPhoto(address, {}, [](const Ref<Texture>& picture) { shape = ModelShape::sphere(kRadius, kSegments, picture); });
    return shape;
}

} // namespace

FoodBit::FoodBit(const ScenePoint& start)
    : model(make<Model>(pelletShape())), path({start.x, kHeight, start.z}, Runtime::application().lookRandom()) {
    model->name = "foodBit";
    model->drawLayer = kDrawLayer;
    show();
    Runtime::application().scene3D().add(model);
}

void FoodBit::advance(double seconds) {
    age += seconds;
    if (age >= kLife + kDissolving || age >= path.duration())
        toDispose = true;
    show();
}

void FoodBit::show() {
    const ScenePoint at = place();
    model->x = at.x;
    model->y = at.y;
    model->z = at.z;
    model->setScale(std::clamp((kLife + kDissolving - age) / kDissolving, 0.0, 1.0));
}

void FoodBit::dispose() {
    if (std::exchange(isDisposed, true))
        return;
    toDispose = true;
    if (Runtime::exists())
        Runtime::application().scene3D().remove(model.get());
}

} // namespace olvara
