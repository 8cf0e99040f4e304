#include "core/ui/ToolTip.h"

#include "core/Runtime.h"

#include <cmath>
#include <utility>

namespace olvara {

Value ToolTip::DEFAULT_STYLE = Value::object({{"font", "Times New Roman"}, {"size", 14}, {"color", 0}});

ToolTip::ToolTip(ShownText text, ToolTipLook look) : text(std::move(text)), look(std::move(look)) { setTouchable(false); }

void ToolTip::createChildren() {
    const Scale9Texture& picture = look.scale9Texture.texture ? look.scale9Texture : DEFAULT_SCALE9_TEXTURE;
    if (!picture.texture)
        return;
    support = make<SliceImage>(picture.texture, picture.grid);
    addChild(support);
    txtTip = make<TextField>(Runtime::application().fonts(), 0, 0, "", TextFormat());
    addChild(txtTip);
}

void ToolTip::update() {
    if (!std::exchange(isBuilt, true))
        createChildren();
    if (!text || !txtTip)
        return;

    TextStyle style(look.textStyle, DEFAULT_STYLE);
    style.autoScale = false;
    style.width = look.fixedWidth;
    TextStyle::applyStyle(txtTip, style);
    txtTip->setAutoSize(look.fixedWidth > 0 ? AutoSize::vertical : AutoSize::both);
    txtTip->setText(text());

    const int padding = look.padding != 0 ? look.padding : DEFAULT_PADDING;
    txtTip->setPosition(padding, padding);
    support->setWidth(std::ceil(txtTip->width()) + 2 * padding);
    support->setHeight(std::ceil(txtTip->height()) + 2 * padding);
}

void ToolTip::setText(ShownText newText) {
    text = std::move(newText);
    update();
}

void ToolTip::setLook(ToolTipLook newLook) {
    look = std::move(newLook);
    update();
}

void ToolTip::dispose() {
    Container::dispose();
    support = nullptr;
    txtTip = nullptr;
    text = {};
    look = {};
}

} // namespace olvara
