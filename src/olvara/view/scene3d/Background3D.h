#pragma once

#include "events/SceneId.h"
#include "platform/scene3d/Model.h"

namespace olvara {

// The scene's picture as the ground beneath its fish, so that both stay together when the camera moves.
class Background3D : public EventDispatcher {
public:
    static constexpr double WIDTH = 1920, HEIGHT = 1080; // units of the scene

    ~Background3D() override { remove(); }

    void show(SceneNumber number); // whose picture is there. Tells "backgroundLoadComplete" on the bus, and "complete" itself.

private:
    void lay(const Ref<Texture>& picture);
    void remove();

    Ref<Model> plane;
};

} // namespace olvara
