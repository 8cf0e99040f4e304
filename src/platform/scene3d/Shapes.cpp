#include "platform/scene3d/Shapes.h"

#include "platform/scene3d/ShapeData.h"

namespace olvara {

Ref<ModelShape> inOneColour(const ModelShape& shape, std::uint32_t rgb) {
    const ModelShape::Inside& own = *shape.inside;
    auto plain = std::make_unique<ModelShape::Inside>();
    plain->corners = own.corners;
    plain->triangles = own.triangles;
    plain->skeleton = own.skeleton;
    plain->bothSides = own.bothSides;
    plain->reach = own.reach;
    plain->colour = rgb;
    return ModelShape::Inside::wrapped(std::move(plain));
}

} // namespace olvara
