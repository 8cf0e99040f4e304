#pragma once

#include "core/managers/PopUpManager.h"
#include "core/managers/SoundsManager.h"
#include "core/ui/Button.h"
#include "platform/display/Image.h"

#include <string>
#include <string_view>

namespace olvara {

// What the pages of the sampler work with.
struct SamplerTools {
    Ref<Container> bus;
    Ref<LayersManager> layers;
    Ref<PopUpManager> popUps;
    Ref<SoundsManager> sounds;
};

// One page of the sampler, filled with things of one kind. It measures 1366 by 768 units on every screen; the first 90 (kTop)
// and the last 90 belong to its name and to the buttons that turn pages.
class Page : public Container {
public:
    static constexpr double kWidth = 1366, kHeight = 768, kTop = 90;

    explicit Page(const SamplerTools& tools) : tools(tools) {}
    const SamplerTools tools;

    static Ref<Texture> texture(std::string_view name);
    template <class T> Ref<T> put(Ref<T> object, double x, double y) {
        object->setPosition(x, y);
        addChild(object);
        return object;
    }
    Ref<Image> picture(std::string_view name, double x, double y, double scale = 1);
    Ref<TextField> note(const std::string& text, double x, double y, double width = 300); // what something is
    // Named "Sampler." and its label without spaces, so that the driver finds it.
    Ref<Button> button(const std::string& label, double x, double y, Button::Action action);
};

} // namespace olvara
