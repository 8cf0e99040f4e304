#include "server/ProgressiveSale.h"

namespace olvara::server {

namespace {

double durationOf(const Office& office) {
    const double own = office.settings["progressiveSale"]["defaultClientCooldown"].realOr(0);
    return own > 0 ? own : office.gameData.config("SPECIAL_SALE_COOLDOWN");
}

} // namespace

ProgressiveSale::ProgressiveSale(Desk& desk)
    : offer(desk.office.settings["progressiveSale"]), player(*desk.player), now(desk.now), duration(durationOf(desk.office)) {}

bool ProgressiveSale::wasShown() const { return player.progressiveSale == offer["saleId"].toText(); }

bool ProgressiveSale::isOn() const {
    return offer["statusFlag"].toFlag() && (!wasShown() || secondsUntil(player.progressiveSaleUntil, now) > 0);
}

Value ProgressiveSale::configuration() const {
    if (!isOn())
        return Value::object();
    Value answer = offer.deepCopy();
    answer.set("progressiveSaleCooldown", wasShown() ? secondsUntil(player.progressiveSaleUntil, now) : 0);
    return answer;
}

int ProgressiveSale::show() {
    if (!isOn())
        return 0;
    if (!wasShown()) {
        player.progressiveSale = offer["saleId"].toText();
        player.progressiveSaleUntil = now + duration;
    }
    return secondsUntil(player.progressiveSaleUntil, now);
}

void ProgressiveSale::end(const std::string& saleId) {
    player.progressiveSale = saleId;
    player.progressiveSaleUntil = now;
}

} // namespace olvara::server
