#include "view/bars/SaleBar.h"

#include "controller/Context.h"
#include "controller/Handheld.h"
#include "core/managers/PopUpManager.h"
#include "core/utils/StringUtil.h"
#include "events/OpenPanelEvent.h"
#include "events/ProductEvent.h"
#include "events/ProfileEvent.h"
#include "model/ProfileModel.h"
#include "view/alerts/ServerErrorAlert.h"
#include "view/components/ViewParts.h"

namespace olvara {

constexpr SaleBar::Sale SaleBar::EXCLUSIVE_OFFER{.layout = "SpecialSaleBar",
                                                 .picture = "panels/specialSaleButton",
                                                 .panel = OpenPanelEvent::SPECIAL_SALE_PANEL,
                                                 .tooltip = "tooltip_specialSale",
                                                 .updated = ProductEvent::SPECIAL_SALE_UPDATED,
                                                 .tick = ProfileEvent::SALE_COOLDOWN_TICK,
                                                 .secondsLeft = [] { return Context::profileModel().getSaleCooldown(); }};
constexpr SaleBar::Sale SaleBar::TREASURE_PACK{.layout = "ProgressiveSaleBar",
                                               .picture = "panels/progressiveSaleButton",
                                               .panel = OpenPanelEvent::PROGRESSIVE_SALE_PANEL,
                                               .tooltip = "tooltip_progressiveSale",
                                               .updated = ProductEvent::PROGRESSIVE_SALE_UPDATED,
                                               .tick = ProfileEvent::PROGRESSIVE_SALE_COOLDOWN_TICK,
                                               .secondsLeft = [] { return Context::profileModel().getProgressiveSaleCooldown(); },
                                               .needsNetwork = true,
                                               .hasToolTip = true};

SaleBar::SaleBar(const Sale& sale) : sale(sale) {
    const ViewParts parts(*this, sale.layout);
    const auto button = parts.button("button", sale.picture, "", [panel = sale.panel] {
        if (ServerErrorAlert::isOnlineOrTells())
            send<OpenPanelEvent>(panel);
    });
    txtTimer = parts.text("txtTimer", "");
    txtTimer->setTouchable(false);
    if (sale.hasToolTip || !isHandheld())
        Context::popUpManager().assignToolTip([text = sale.tooltip] { return textFor(text); }, button,
                                              {.align = "alignLeft-alignBottom", .offset = Point{0, 10}});
    update();
    Context::dispatcher().listen(sale.updated, this, &SaleBar::update);
    Context::dispatcher().listen(sale.tick, this, &SaleBar::showTime);
}

void SaleBar::update() {
    const bool isReachable = !sale.needsNetwork || !Context::isMobile() || Context::isOnline();
    setVisible(sale.secondsLeft() > 0 && isReachable);
}

void SaleBar::showTime() {
    txtTimer->setText(StringUtil::mmssFormatTime(sale.secondsLeft()));
    update();
}

} // namespace olvara
