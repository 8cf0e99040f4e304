#include "core/Runtime.h"
#include "platform/files/Files.h"
#include "platform/scene3d/Scene3D.h"
#include "sampler/Pages.h"

namespace olvara {

// 3D models above the page. They leave the scene with it.
void showFish(Page& page) {
    Application& application = Runtime::application();
    Scene3D& scene = application.scene3D();
    scene.setViewport({0, 0, static_cast<double>(application.surface().width()), static_cast<double>(application.surface().height())});

    double x = 690;
    for (const char* const name : {"fish01", "fish02", "fish03", "fish100"}) {
        const auto file = application.package().read(std::string("assets/graphics/mobile/olvara/") + name + ".glb");
        if (!file)
            continue;
        const auto fish = make<Model>(ModelShape::decode(application.surface(), *file));
        fish->x = x;
        fish->setScale(9);
        fish->addRange({"swim", 0, 70});
        fish->play("swim");
        application.tweens().to(*fish, 6, {{prop3d::angleZ, 360}}, {.ease = Ease::linear, .repeat = -1, .owner = &page});
        scene.add(fish);
        page.listen("removedFromStage", [&scene, fish](Event&) { scene.remove(fish.get()); });
        x -= 460;
    }
}

} // namespace olvara
