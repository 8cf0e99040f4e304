#pragma once

#include "platform/display/Image.h"
#include "platform/display/Layer.h"
#include "platform/graphics/Fonts.h"
#include "platform/time/Clock.h"

namespace olvara {

// A layer on which time, touches and pictures are made by hand. Units are pixels.
struct Scene {
    static constexpr double kFrame = 1.0 / 60;

    explicit Scene(Surface::Kind kind = Surface::Kind::none, int width = 768, int height = 1024)
        : surface(make<Surface>(kind, width, height)), layer(make<Layer>(*surface, clock, whole(width, height), width, height)),
          stage(layer->stage()), fonts(*surface) {
        layer->start();
    }

    void run(double seconds = kFrame) {
        for (; seconds > kFrame / 2; seconds -= kFrame) {
            clock.advance(1000 * kFrame);
            layer->step(kFrame);
        }
    }

    void touch(TouchPhase phase, Point at, int id = 0) { layer->point({.id = id, .phase = phase, .pixels = at}); }

    // A picture in one colour.
    Ref<Texture> texture(int width, int height, std::uint32_t rgb = 0xFFFFFF) {
        const auto picture = make<Picture>(width, height);
        for (std::size_t i = 0; i < picture->pixels.size(); i += 4)
            for (int part = 0; part < 4; ++part)
                picture->pixels[i + part] = part == 3 ? 0xFF : static_cast<std::uint8_t>(rgb >> (16 - 8 * part));
        return make<Texture>(make<TexturePage>(*surface, picture), "", whole(width, height));
    }

    template <class T, class... Arguments> Ref<T> add(Container& parent, Arguments&&... arguments) {
        const auto child = make<T>(std::forward<Arguments>(arguments)...);
        parent.addChild(child);
        return child;
    }

    static Rectangle whole(int width, int height) { return {0, 0, static_cast<double>(width), static_cast<double>(height)}; }

    ManualClock clock;
    Ref<Surface> surface;
    Ref<Layer> layer;
    Stage& stage;
    Fonts fonts;
};

} // namespace olvara
