#pragma once

#include "platform/scene3d/Scene3D.h"

#include <algorithm>

namespace olvara {

// Where the camera stands above the scene. On phones it never moves; in a browser it goes with the size of the page.
struct SceneCamera {
    // An upright one sees less across, or its fish would be tiny.
    static Camera3D onPhone(bool isUpright = false) { return {.distance = kHeight, .zoom = isUpright ? 0.3 : 0.45}; }

    static Camera3D inPage() { return {.distance = kHeight, .zoom = kPageZoom}; }

    // pixels: of the viewport's height; stageHeight: in logical units.
    static Camera3D inFullScreen(double pixels, double stageHeight) {
        constexpr double kPageHeight = 750, kFarther = 1.3, kUsualStage = 1080, kCloser = 1.1;
        const double size = stageHeight / kUsualStage;
        return {.distance = kHeight * pixels / kPageHeight * kFarther, .zoom = kPageZoom / (size > 1 ? size * kCloser : 1)};
    }

private:
    static constexpr double kHeight = 2000, kPageZoom = 0.24;
};

} // namespace olvara
