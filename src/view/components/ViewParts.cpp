#include "view/components/ViewParts.h"

#include "controller/Context.h"
#include "controller/SetupMap.h"
#include "core/Runtime.h"
#include "core/managers/AssetsManager.h"
#include "core/managers/LangManager.h"
#include "core/managers/LayoutManager.h"
#include "core/utils/DisplayUtil.h"
#include "platform/display/Quad.h"

#include <algorithm>

namespace olvara {

namespace {

constexpr double kRiseDelay = 10; // milliseconds; by then all other parts are there

Ref<Texture> texture(const std::string& name) { return Context::assetsManager().getTexture(name); }

} // namespace

std::string textFor(std::string_view key, const std::vector<Value>& arguments) {
    return Context::langManager().getLang(key, arguments);
}

void ViewParts::place(const Ref<DisplayObject>& object, const std::string& part) const {
    LayoutManager::apply(object, key(part));
    view.addChild(object);
}

Ref<Image> ViewParts::image(const std::string& part, const std::string& name) const {
    const auto image = make<Image>(texture(name));
    place(image, part);
    return image;
}

Ref<SliceImage> ViewParts::slicedImage(const std::string& part, const std::string& name, const std::string& gridKey) const {
    const Rectangle middle = LayoutManager::askRectangle(gridKey.empty() ? key(part) + ".grid" : gridKey);
    const auto image = make<SliceImage>(texture(name), middle);
    place(image, part);
    return image;
}

Ref<TextField> ViewParts::text(const std::string& part, const std::string& text) const {
    const auto field = DisplayUtil::createTextFieldFromStyle(LayoutManager::askStyle(key(part)), text);
    view.addChild(field);
    return field;
}

Ref<Button> ViewParts::button(const std::string& part, const std::string& name, const std::string& label,
                                Button::Action action) const {
    const auto button = Button::createButton(texture(name), std::move(action), textFor(label),
                                             LayoutManager::askStyle(key(part) + ".label"));
    place(button, part);
    return button;
}

Ref<Button> ViewParts::closeButton(Button::Action action) const {
    return button("closeButton", "panels/closeButton", "", std::move(action));
}

void ViewParts::decorations() const {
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
            view.addChildAt(decoration, 0);
        if (entry["over"].toFlag())
            Runtime::application().timers().after(kRiseDelay, &view, [&view = view, decoration] { view.addChild(decoration); });
    }
    balance();
}

// A dialog stands in the middle of the screen with all that belongs to it. Something hidden makes up on one side for what sticks
// out on the other, so that the frame itself stands there.
void ViewParts::balance() const {
    const Rectangle frame = LayoutManager::askRectangle(key("support")), all = view.ownBounds();
    const double middle = frame.centre().x, reach = std::max(middle - all.x, all.right() - middle);
    const auto weight = make<Quad>(2 * reach, 1.0);
    weight->setPosition(middle - reach, frame.y);
    weight->setVisible(false);
    view.addChild(weight);
}

} // namespace olvara
