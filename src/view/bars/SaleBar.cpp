#include "view/bars/SaleBar.h"

#include "controller/Context.h"
#include "controller/Handheld.h"
#include "core/managers/PopUpManager.h"
#include "core/utils/StringUtil.h"
#include "events/OpenPanelEvent.h"
#include "view/alerts/ServerErrorAlert.h"
#include "view/components/ViewParts.h"

namespace olvara {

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
