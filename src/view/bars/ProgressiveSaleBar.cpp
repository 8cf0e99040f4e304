#include "view/bars/ProgressiveSaleBar.h"

#include "controller/Context.h"
#include "events/OpenPanelEvent.h"
#include "events/ProductEvent.h"
#include "events/ProfileEvent.h"
#include "model/ProfileModel.h"

namespace olvara {

namespace {

constexpr SaleBar::Sale kTreasurePack{.layout = "ProgressiveSaleBar",
                                      .picture = "panels/progressiveSaleButton",
                                      .panel = OpenPanelEvent::PROGRESSIVE_SALE_PANEL,
                                      .tooltip = "tooltip_progressiveSale",
                                      .updated = ProductEvent::PROGRESSIVE_SALE_UPDATED,
                                      .tick = ProfileEvent::PROGRESSIVE_SALE_COOLDOWN_TICK,
                                      .secondsLeft = [] { return Context::profileModel().getProgressiveSaleCooldown(); },
                                      .needsNetwork = true,
                                      .hasToolTip = true};

} // namespace

ProgressiveSaleBar::ProgressiveSaleBar() : SaleBar(kTreasurePack) {}

} // namespace olvara
