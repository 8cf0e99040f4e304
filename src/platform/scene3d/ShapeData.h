#pragma once

#include "platform/graphics/Surface.h"
#include "platform/scene3d/Model.h"
#include "platform/scene3d/Skeleton.h"

#include <array>

namespace olvara {

// A corner of a shape. At most two bones move it.
struct ShapeCorner {
    std::array<float, 3> place{};
    std::array<float, 2> onPicture{};
    std::array<std::uint8_t, 2> bones{};
    std::array<std::uint8_t, 2> weights{255, 0}; // together 255
};

// What a shape consists of, and where the graphics card keeps it.
struct ModelShape::Inside {
    // The buffers on one graphics card. A card that was lost and made anew counts as another one.
    struct OnCard {
        Weak<Surface> surface;
        int card = 0; // its serial number
        unsigned corners = 0, triangles = 0, layout = 0;
    };

    static Ref<ModelShape> wrapped(std::unique_ptr<Inside> inside) { return Ref<ModelShape>::adopt(new ModelShape(std::move(inside))); }

    Inside() = default;
    ~Inside();

    std::vector<ShapeCorner> corners;
    std::vector<std::uint16_t> triangles;
    Skeleton skeleton;
    Ref<Texture> picture; // none: plain colour
    std::uint32_t colour = 0xFFFFFF;
    bool bothSides = false;
    double reach = 0; // how far it extends from its middle at rest
    OnCard onCard;
};

// What a model's file holds. A worker thread can read it; only the shape needs the surface.
struct ModelFile {
    static ModelFile read(std::span<const std::uint8_t> file);
    Ref<ModelShape> shapeOn(Surface& surface) &&;

    std::unique_ptr<ModelShape::Inside> inside;
    Ref<Picture> picture; // none: plain colour
};

} // namespace olvara
