#include "olvara/view/flat/DeepWater.h"

#include "core/Runtime.h"
#include "platform/graphics/DrawnPage.h"

#include <algorithm>

namespace olvara {

void DeepWater::draw(Canvas& canvas, const DrawState&) {
    Application& application = Runtime::application();
    if (fish.empty() || !application.surface().drawsFrames())
        return;
    if (!painter || !painter->fits())
        painter = std::make_unique<ModelPainter>(application.surface());
    const Scene3D& scene = application.scene3D();
    const SmoothPicture::Drawing drawing = painter->drawApart(fish, scene.camera, scene.viewport());
    if (!drawing.corners.empty()) // already where they are seen on the surface
        std::ranges::copy(drawing.corners, canvas.addQuads(*drawing.page, static_cast<int>(drawing.corners.size() / 4)));
}

} // namespace olvara
