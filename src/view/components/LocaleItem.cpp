#include "view/components/LocaleItem.h"

#include "controller/Context.h"
#include "core/managers/AssetsManager.h"
#include "core/managers/LayoutManager.h"
#include "core/managers/SoundsManager.h"
#include "core/utils/DisplayUtil.h"
#include "view/components/ViewParts.h"

namespace olvara {

LocaleItem::LocaleItem(const std::string& locale, const std::string& localeText) : language(locale) {
    const ViewParts parts(*this, "LocaleItem");
    parts.image("support", "panels/localeItem");
    parts.image("flag", "flags/" + locale);
    parts.text("txtLocale", localeText);

    const AssetsManager& assets = Context::assetsManager();
    checkBox = Button::createToggleButton(assets.getTexture("panels/uncheckedBoxBlank"), assets.getTexture("panels/checkedBox"));
    checkBox->sound.clear(); // the row has its own
    LayoutManager::apply(checkBox, parts.key("selectedButton"));
    addChild(checkBox);

    name = "LocaleItem." + locale; // each its own
    checkBox->name = name + ".selectedButton";
    DisplayUtil::addTouchAction(this, {.onPress = [this] { select(); }});
}

void LocaleItem::select() const {
    checkBox->dispatch("triggered");
    Context::soundsManager().playSound("selection");
}

} // namespace olvara
