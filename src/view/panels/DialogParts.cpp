#include "view/panels/DialogParts.h"

#include "controller/Context.h"
#include "controller/SetupMap.h"
#include "core/Runtime.h"
#include "core/managers/AssetsManager.h"
#include "core/managers/LangManager.h"
#include "core/managers/LayoutManager.h"
#include "core/utils/DisplayUtil.h"

namespace olvara {

namespace {

constexpr double kRiseDelay = 10; // milliseconds; by then all parts of the dialog are there

Ref<Texture> texture(const std::string& name) { return Context::assetsManager().getTexture(name); }

} // namespace

std::string textFor(std::string_view key, const std::vector<Value>& arguments) {
    return Context::langManager().getLang(key, arguments);
}

void DialogParts::place(const Ref<DisplayObject>& object, const std::string& part) const {
    LayoutManager::apply(object, key(part));
    dialog.addChild(object);
}

Ref<Image> DialogParts::image(const std::string& part, const std::string& name) const {
    const auto image = make<Image>(texture(name));
    place(image, part);
    return image;
}

Ref<SliceImage> DialogParts::slicedImage(const std::string& part, const std::string& name) const {
    const auto image = make<SliceImage>(texture(name), LayoutManager::askRectangle(key(part) + ".grid"));
    place(image, part);
    return image;
}

Ref<TextField> DialogParts::text(const std::string& part, const std::string& text) const {
    const auto field = DisplayUtil::createTextFieldFromStyle(LayoutManager::askStyle(key(part)), text);
    dialog.addChild(field);
    return field;
}

Ref<Button> DialogParts::button(const std::string& part, const std::string& name, const std::string& label,
                                Button::Action action) const {
    const auto button = Button::createButton(texture(name), std::move(action), textFor(label),
                                             LayoutManager::askStyle(key(part) + ".label"));
    place(button, part);
    return button;
}

Ref<Button> DialogParts::closeButton(Button::Action action) const {
    return button("closeButton", "panels/closeButton", "", std::move(action));
}

void DialogParts::decorations() const {
    for (int i = 0; i < SetupMap::MAX_PANEL_DECORATIONS; ++i) {
        const std::string part = "decoration" + std::to_string(i);
        const Value entry = LayoutManager::ask(key(part));
        const Ref<Texture> picture = texture("panels/decorations/" + part);
        if (!entry["width"].toFlag() || !picture)
            continue;
        const auto decoration = make<Image>(picture);
        decoration->setTouchable(false); // some lie over a button
        place(decoration, part);
        if (entry["under"].toFlag())
            dialog.addChildAt(decoration, 0);
        if (entry["over"].toFlag())
            Runtime::application().timers().after(kRiseDelay, &dialog, [&panel = dialog, decoration] { panel.addChild(decoration); });
    }
}

} // namespace olvara
