#include "core/ui/Alert.h"

#include "core/utils/AlignUtil.h"
#include "core/utils/DisplayUtil.h"

namespace olvara {

void Alert::createChildren() {
    if (!support && supportTexture) {
        support = make<Image>(supportTexture);
        addChild(support);
    }
    if (!iconImage && icon) {
        iconImage = make<Image>(icon);
        if (iconPosition)
            iconImage->setPosition(*iconPosition);
        else
            AlignUtil::leftTop(support, iconImage);
        addChild(iconImage);
    }
    if (!txtTitle && !title.empty() && titleStyle) {
        txtTitle = DisplayUtil::createTextFieldFromStyle(*titleStyle, title);
        addChild(txtTitle);
    }
    if (!txtBody && !message.empty() && messageStyle) {
        txtBody = DisplayUtil::createTextFieldFromStyle(*messageStyle, message);
        addChild(txtBody);
    }
    if (closeButton) {
        AlignUtil::rightTop(support, closeButton, closeButtonOffset);
        addChild(closeButton);
    }
    if (!buttons.empty())
        setButtons(buttons, buttonsGap, buttonsOffset, buttonsLayout, buttonsAlign);
    Panel::createChildren();
}

void Alert::setButtons(const std::vector<Ref<Button>>& all, int gap, Point offset, const std::string& layout, const std::string& align) {
    buttonsContainer = make<Group>(layout, gap, align);
    addChild(buttonsContainer);
    for (const auto& button : all)
        buttonsContainer->addChild(button);
    alignButtons(offset);
}

void Alert::alignButtons(Point offset) { AlignUtil::centerBottom(support, buttonsContainer, offset); }

Rectangle Alert::contentRect() const {
    std::optional<Rectangle> all;
    for (int i = 0; i < childCount(); ++i)
        if (const auto child = childAt(i); child != support)
            all = all ? all->unitedWith(child->bounds()) : child->bounds();
    return all.value_or(Rectangle());
}

void Alert::dispose() {
    if (disposed())
        return;
    const Ref<Alert> self(this);
    Panel::dispose();
    support = header = nullptr;
    supportTexture = icon = nullptr;
    iconImage = nullptr;
    txtTitle = txtBody = nullptr;
    closeButton = nullptr;
    buttons.clear();
    buttonsContainer = nullptr;
}

} // namespace olvara
