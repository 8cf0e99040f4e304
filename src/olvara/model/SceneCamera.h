#pragma once

#include "platform/scene3d/Scene3D.h"

namespace olvara {

// Where the camera stands above the scene. A page is narrower than a phone, so it sees less.
struct SceneCamera {
    // An upright one sees less across, or its fish would be tiny.
    static Camera3D onPhone(bool isUpright = false) { return {.distance = kHeight, .zoom = isUpright ? 0.3 : 0.45}; }

    static Camera3D inPage() { return {.distance = kHeight, .zoom = 0.24}; }

private:
    static constexpr double kHeight = 2000;
};

} // namespace olvara
