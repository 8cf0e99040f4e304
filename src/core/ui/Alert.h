#pragma once

#include "core/ui/Button.h"
#include "core/ui/Group.h"
#include "core/ui/Panel.h"

namespace olvara {

// A simple dialog: a background with an icon, a title, a message, a close button and a row of buttons. A subclass sets the
// parts that it wants and calls the base's createChildren().
class Alert : public Panel {
public:
    void dispose() override;

protected:
    void createChildren() override;
    virtual void setButtons(const std::vector<Ref<Button>>& buttons, int gap = 0, Point offset = {},
                            const std::string& layout = Group::HORIZONTAL_LAYOUT, const std::string& align = "alignNone");
    virtual void alignButtons(Point offset = {}); // at the bottom of the support
    virtual Rectangle contentRect() const;        // around everything but the support

    // What a subclass sets.
    Ref<Texture> supportTexture;
    Ref<DisplayObject> support; // the background, in place of a texture
    Ref<Texture> icon;
    std::optional<Point> iconPosition; // none: the support's upper left corner
    std::string title, message;
    std::optional<TextStyle> titleStyle, messageStyle;
    Ref<Button> closeButton;
    Point closeButtonOffset; // from the support's upper right corner
    std::vector<Ref<Button>> buttons;
    int buttonsGap = 0;
    Point buttonsOffset;
    std::string buttonsLayout = Group::HORIZONTAL_LAYOUT, buttonsAlign = "alignNone";

    // What is built of it.
    Ref<DisplayObject> header; // the subclasses' own
    Ref<Image> iconImage;
    Ref<TextField> txtTitle, txtBody;
    Ref<Group> buttonsContainer;
};

} // namespace olvara
