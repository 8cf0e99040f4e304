#include "sampler/Page.h"

#include "core/Runtime.h"
#include "core/managers/LayoutManager.h"
#include "core/utils/DisplayUtil.h"
#include "platform/graphics/TextureStore.h"

namespace olvara {

Ref<Texture> Page::texture(std::string_view name) { return Runtime::application().textures().find(name); }

Ref<Image> Page::picture(std::string_view name, double x, double y, double scale) {
    const auto image = put(make<Image>(texture(name)), x, y);
    image->setScale(scale);
    return image;
}

Ref<TextField> Page::note(const std::string& text, double x, double y, double width) {
    TextStyle style(Value::object({{"size", 20}, {"color", 0xFFFFFF}, {"glowColor", 0x0B3558}, {"glowStrength", 10}, {"glowBlur", 2}}));
    style.width = static_cast<int>(width);
    style.height = 30;
    return put(DisplayUtil::createTextFieldFromStyle(style, text), x, y);
}

Ref<Button> Page::button(const std::string& label, double x, double y, Button::Action action) {
    TextStyle style = LayoutManager::askStyle("ConnectingPanel.okButton.label");
    style.x = style.width = 0; // all of the button
    const auto made = Button::createButton(texture("panels/greenButton"), std::move(action), label, style);
    made->name = "Sampler." + label;
    std::erase(made->name, ' ');
    return put(made, x, y);
}

} // namespace olvara
