#include "view/screens/PlainScreen.h"

#include "controller/Context.h"
#include "controller/GameApp.h"
#include "core/ui/Button.h"
#include "core/utils/AlignUtil.h"
#include "core/utils/DisplayUtil.h"
#include "platform/display/Quad.h"

namespace olvara {

void PlainScreen::show(const Value& newInitObj) {
    Screen::show(newInitObj);
    if (!created)
        createChildren();
    Context::root().hideLoading();
}

void PlainScreen::createChildren() {
    created = true;
    const Point size = AlignUtil::screenSize();
    addChild(make<Quad>(size.x, size.y, 0x123A5C));

    const auto title = DisplayUtil::createTextField("Game Bold", 60, 0xFFFFFF, size.x, 90);
    title->setText(name);
    title->setPosition(0, size.y / 2 - 90);
    addChild(title);

    const Rectangle face{0, 0, 220, 70};
    const TextStyle label = TextStyle::createStyle(TextStyle::GAME_FONT, 36, 0xFFFFFF, {}, "center", false, face);
    const auto back = Button::createButton({}, [this] { close(); }, "Back", label);
    back->container()->addChildAt(make<Quad>(face.width, face.height, 0x2A6FA8), 0);
    back->name = name + ".backButton";
    back->setPosition((size.x - face.width) / 2, size.y / 2 + 20);
    addChild(back);
}

} // namespace olvara
