#include "view/panels/LocalesPanel.h"

#include "controller/Account.h"
#include "controller/Analytics.h"
#include "controller/CallsMap.h"
#include "controller/Context.h"
#include "controller/LoadController.h"
#include "controller/SetupMap.h"
#include "core/managers/LangManager.h"
#include "core/utils/StringUtil.h"
#include "view/components/ViewParts.h"
#include "view/screens/StartScreen.h"

#include <algorithm>

namespace olvara {

void LocalesPanel::createChildren() {
    const ViewParts parts(*this, "LocalesPanel");
    parts.slicedImage("support", "panels/panelBack");
    parts.decorations();
    parts.text("txtTitle", textFor("panel_locales_title"));
    parts.closeButton([this] { close(); });
    createRows(parts);
    parts.button("selectButton", "panels/selectButton", "button_select", [this] { onSelect(); });
    onResize();
    Panel::createChildren();
}

void LocalesPanel::createRows(const ViewParts& parts) {
    const std::vector<std::string> names = StringUtil::split(textFor("panel_locales"), ",");
    const auto localesGroup = parts.group("localesGroup", Group::TILE_LAYOUT);

    localesRadio = make<RadioGroup>();
    for (std::size_t i = 0; i < SUPPORTED_LOCALES.size(); ++i) {
        rows.push_back(make<LocaleItem>(SUPPORTED_LOCALES[i], i < names.size() ? names[i] : std::string()));
        localesGroup->addChild(rows.back());
        localesRadio->addButton(rows.back()->selectedButton());
    }
    // At the very first start the list begins at its first row, whatever language the phone speaks.
    const std::string chosen = isFromStartScreen() ? SUPPORTED_LOCALES.front() : Context::langManager().locale();
    const auto row = std::ranges::find(rows, chosen, [](const auto& item) { return item->locale(); });
    if (row != rows.end())
        localesRadio->setSelectedButton((*row)->selectedButton());
}

void LocalesPanel::onSelect() {
    const int index = localesRadio->selectedIndex();
    close();
    if (index < 0)
        return;
    const std::string locale = SUPPORTED_LOCALES[index];
    Context::account().setLocale(locale);
    Context::callsMap().changeLocale(locale);
}

void LocalesPanel::close(std::function<void()> onClose) {
    if (closing())
        return;
    const bool beginsGame = Context::isMobile() && Context::isRegisteredGuest() && SetupMap::FIRST_RUN && isFromStartScreen();
    Panel::close(std::move(onClose));
    if (!beginsGame)
        return;
    Context::analytics().funnel("selectedLocale");
    Context::loadController().pingOnlineUser(true);
    StartScreen::enterLevel(1);
}

} // namespace olvara
