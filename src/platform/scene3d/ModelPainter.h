#pragma once

#include "platform/scene3d/Scene3D.h"
#include "platform/scene3d/SmoothPicture.h"

#include <glm/mat4x4.hpp>

#include <span>

namespace olvara {

// Draws models with the graphics card.
class ModelPainter {
public:
    explicit ModelPainter(Surface& surface);
    ~ModelPainter();

    bool fits() const { return picture.fits(); } // make a new one otherwise

    void draw(std::span<const Ref<Model>> models, const Camera3D& camera, const Rectangle& viewport);

private:
    struct Poses;
    void paint(std::span<const Ref<Model>> models, const Poses& poses, const Rectangle& viewport, const Rectangle& part);
    void draw(const Model& model, const std::vector<glm::mat4>& bones, const glm::mat4& toClip);

    Surface& surface;
    const int card; // its serial number
    SmoothPicture picture;
    unsigned program = 0;
    int toClipPlace = -1, bonesPlace = -1, tintPlace = -1;
};

} // namespace olvara
